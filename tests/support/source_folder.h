#pragma once

#include <filesystem>

/// The checkout that this build stands in, at build/NAME.
inline std::filesystem::path SourceFolder() {
  return std::filesystem::read_symlink("/proc/self/exe").parent_path().parent_path().parent_path();
}
