#pragma once

#include <filesystem>

namespace engine {

/// Keeps a folder for this process alone. The system lets it go with the process, whatever ends that.
class FolderLock {
 public:
  /// Waits a moment for another process that is just ending.
  explicit FolderLock(const std::filesystem::path& folder);
  ~FolderLock();
  FolderLock(const FolderLock&) = delete;

  /// False only when somebody else has the folder: one that can't be locked is shared by nobody.
  bool IsOurs() const { return isOurs; }

 private:
  int descriptor = -1;
  bool isOurs = true;
};

}  // namespace engine
