#pragma once

#include "core/engine.h"
#include "engine/base/routine.h"

namespace Zeph {

/// Prepares the media folder at the start. All media are read from the package so far: there is nothing to prepare.
class FileManager {
 public:
  static FileManager& Instance();

  bool isReady = false;

  /// Run once, by the root manager.
  Routine InitIE();
};

}  // namespace Zeph
