#pragma once

#include <filesystem>

namespace engine {

/// Whether a relative path stays in the folder below which it is meant.
inline bool StaysInside(const std::filesystem::path& path) {
  const std::filesystem::path inside = path.lexically_normal();
  return !inside.empty() && !inside.is_absolute() && *inside.begin() != "..";
}

}  // namespace engine
