#pragma once

#include <filesystem>
#include <string>
#include <vector>

#include "scenario/script/tag.h"

namespace pack {

/// Reads a story's script as the game does. Refuses what would leave a reader before nothing, or a writer without
/// what they wrote.
Zeph::Novel::Script ReadStory(const std::filesystem::path& file);

/// The labels to which reading may go on from a tag.
std::vector<std::string> WaysFrom(const Zeph::Novel::Tag& tag);

/// "content/stories/scripts/landing.txt:3: ", for messages.
std::string PlaceOf(const std::filesystem::path& file, const Zeph::Novel::Tag& tag);

}  // namespace pack
