#pragma once

#include <functional>
#include <string>

namespace Zeph {

/// The files that are too large for an application's own package on a phone. The build for a phone sets these
/// functions; other devices don't need them.
struct ExpansionFiles {
  /// Empty without a place for them.
  std::function<std::string()> folder;
  /// Paths in that folder; empty while a file isn't there.
  std::function<std::string(const std::string& folder)> mainPath, patchPath;
  /// Has the files downloaded; empty where that isn't possible.
  std::function<void()> fetch;

  static ExpansionFiles& Instance();

  ExpansionFiles();
};

}  // namespace Zeph
