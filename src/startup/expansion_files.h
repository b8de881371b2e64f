#pragma once

#include <functional>
#include <string>

namespace Zeph {

/// Where the files lie that are too large for an application's own package. Handed in by the build for a phone; any
/// other device has the game's package instead.
struct ExpansionFiles {
  /// Empty without a place for them.
  std::function<std::string()> folder;
  /// Paths in that folder; empty while a file isn't there.
  std::function<std::string(const std::string&folder)> mainPath, patchPath;
  /// Has them brought; none where nobody can.
  std::function<void()> fetch;

  static ExpansionFiles& Instance();

  ExpansionFiles();
};

}  // namespace Zeph
