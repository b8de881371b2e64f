#pragma once

#include <atomic>
#include <cstdint>
#include <optional>
#include <set>
#include <string>

#include "core/engine.h"
#include "core/thread_manager.h"
#include "engine/base/routine.h"
#include "net/cache/media_folder.h"

namespace Zeph {

/// Prepares the media folder at the start, from which sounds and movies are read, and keeps files in it.
class FileManager {
 public:
  static FileManager& Instance();

  /// The media are copied and the sound has started.
  bool isCopy = false;
  /// All is prepared.
  bool isReady = false;
  /// Some are missing: there was no room for them, or the folder is closed. Preparing anew brings them.
  std::atomic<bool> isIncomplete = false;
  /// Set by the merge of a newer version list, which then waits until no file is being written.
  std::atomic<bool> isCheckedDBFile = false;
  std::atomic<int> workCount = 0;

  /// Run by the root manager. `startSound` runs when the media are there. A game whose files can't be found
  /// says so and ends.
  Routine InitIE(Action startSound);
  /// Copies anew, beside the game, what somebody has found damaged while he read it.
  void MendMedia();

  /// Whether the stored file of a resource lies in a folder.
  static bool LocalFileIsIn(const std::string& dir, const std::string& fileName);
  /// Runs the callback one frame after a file has been received.
  Routine SetSingleLocalData(std::string fileName, Action callback);

  // ---- files that are kept beside the media

  /// The version list's number and stored size of a file; none for one that it doesn't know.
  static std::optional<SysVersionResourceLocalDataNew> CheckDb(const std::string& fileName);
  /// Hides a file's name, unless it is hidden already.
  static std::string HashFilename(const std::string& filePath, bool isHashed);
  /// Empty when there is no such file.
  static std::string LocalFileRead(const std::string& dir, const std::string& fileName);
  /// Writes beside the game, then goes on.
  Routine LocalFileWrite(std::string dir, std::string fileName, std::string bytes, bool isHashed, Action callback);
  static void LocalFileDelete(const std::string& dir, const std::string& fileName, bool isHashed);

 private:
  ThreadManager worker;
  std::set<std::string> mended;  // once in an evening: the package itself may be damaged
};

}  // namespace Zeph
