#pragma once

#include <filesystem>
#include <set>
#include <string>

namespace pack {

/// Refuses, with file and line, a layout whose places and sizes can't be read, or that uses one that isn't there.
void CheckLayouts(const std::filesystem::path& folder);

/// Refuses a layout that shows a picture which is in no texture.
void CheckSprites(const std::filesystem::path& folder, const std::set<std::string>& pictures);

}  // namespace pack
