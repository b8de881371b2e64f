#pragma once

#include <filesystem>

/// A folder of a test's own; gone with it.
struct TemporaryFolder {
  explicit TemporaryFolder(const std::filesystem::path& place = std::filesystem::temp_directory_path());
  ~TemporaryFolder();
  TemporaryFolder(const TemporaryFolder&) = delete;

  std::filesystem::path path;
};
