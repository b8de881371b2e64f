#pragma once

#include <filesystem>

#include "scenario/script/tag.h"

namespace pack {

/// Follows a story on all the ways that a reader can take, and refuses what he could neither see nor leave: words
/// that are gone too soon or behind a closed window, and whatever asks for him under a cover.
void CheckSight(const std::filesystem::path& file, const Zeph::Novel::Script& script);

}  // namespace pack
