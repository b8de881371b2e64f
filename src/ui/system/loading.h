#pragma once

#include "core/engine.h"
#include "engine/scene/component.h"
#include "engine/scene/node.h"

namespace engine {
class Image;
}

namespace Zeph::System {

/// The darkened screen with the paper boat while the game waits for something. There is one overlay: what is wanted
/// of it changes at once, its darkness follows. Ending or hiding it runs the caller's action in the same call.
class Loading : public Component {
 public:
  static constexpr float FADE_TIME = 0.3f;
  static constexpr float DARKNESS = 0.5f;

  Ref<Image> fadeBG;
  Ref<Node> loading;

  void StartLoading() { wanted = Wanted::Shown; }
  void EndLoading(Action action);
  void TempHide(Action action);
  void TempShow();
  void SetIsTempHidingFalse();

  void Wire(Wires& w) override;

 protected:
  void Update() override;

 private:
  enum class Wanted { Nothing, Shown, Hidden };

  void BlockBackKey();

  Wanted wanted = Wanted::Nothing;
  float darkness = 0;
  bool isBlocking = false;
};

}  // namespace Zeph::System
