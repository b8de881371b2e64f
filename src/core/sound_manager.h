#pragma once

#include <string>

#include "core/engine.h"
#include "engine/base/signal.h"

namespace Zeph {

/// Plays what is heard, by cue name. Sound comes with the package; until then cues are only announced.
class SoundManager {
 public:
  static SoundManager& Instance();

  void PlaySe(const std::string& cueName, bool isLoop = false);
  void PlayTabSe() {}

  /// Each cue that was asked for.
  Signal<std::string> asked;
};

}  // namespace Zeph
