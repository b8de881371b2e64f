#pragma once

#include <filesystem>

#include "startup/game_start.h"

/// The package of this build, as the game itself finds it: beside the program. Its layouts can be made at once.
inline std::filesystem::path ShippedPackage() {
  Zeph::NameLayers();
  return Zeph::PackageFolder();
}
