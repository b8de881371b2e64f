#pragma once

#include <filesystem>
#include <set>

#include "startup/game_start.h"

/// The package of this build, as the game itself finds it: beside the program. Its layouts can be made at once.
inline std::filesystem::path ShippedPackage() {
  Zeph::NameLayers();
  return Zeph::PackageFolder();
}

/// Links its files into a folder of the test's own, without these files and folders. Answers that folder.
std::filesystem::path LinkShippedPackage(const std::filesystem::path& folder,
                                         const std::set<std::filesystem::path>& without = {});
