#pragma once

#include <filesystem>

namespace engine {

/// Whether a relative path stays inside its folder.
inline bool StaysInside(const std::filesystem::path& path) {
  const std::filesystem::path inside = path.lexically_normal();
  return !inside.empty() && !inside.is_absolute() && *inside.begin() != "..";
}

}  // namespace engine
