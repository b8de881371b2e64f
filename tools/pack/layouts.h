#pragma once

#include <filesystem>

namespace pack {

/// Refuses, with file and line, a layout whose places and sizes can't be read, or that uses one that isn't there.
void CheckLayouts(const std::filesystem::path& folder);

}  // namespace pack
