#pragma once

#include <string>

#include "core/engine.h"
#include "engine/base/routine.h"
#include "engine/scene/component.h"

namespace Zeph {

/// The first scene, which waits until the game's large files are there. It isn't a page.
class InitExpansionController : public Component {
 public:
  static constexpr float TIME_OUT = 60;

  std::string expFilePath;
  bool isInitComplete = false;
  bool isTimeOut = false;
  /// Shown while they are being brought.
  Ref<Node> fetching;
  /// Shown when the game can't begin.
  Ref<Node> notice;

  /// Waits for the files, and has them fetched when they are missing.
  Routine CheckObbAndroid();
  /// Copies preset files that the player's folder lacks.
  void CopyFiles();

  void Wire(Wires& w) override;

 protected:
  void Start() override;

 private:
  Routine Begin();
};

}  // namespace Zeph
