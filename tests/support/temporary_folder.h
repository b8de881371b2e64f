#pragma once

#include <filesystem>

/// A folder of a test's own; gone with it.
struct TemporaryFolder {
  TemporaryFolder();
  ~TemporaryFolder();
  TemporaryFolder(const TemporaryFolder&) = delete;

  std::filesystem::path path;
};
