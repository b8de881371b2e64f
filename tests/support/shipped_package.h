#pragma once

#include <filesystem>

#include "core/game_start.h"

/// The package of this build, as the game itself finds it: beside the program.
inline std::filesystem::path ShippedPackage() { return Zeph::PackageFolder(); }
