#pragma once

#include "core/engine.h"
#include "engine/base/geometry.h"
#include "engine/scene/component.h"

namespace engine {
class Graphic;
}

namespace Zeph {

/// Lets what its node shows fade out and in again.
class FlashingText : public Component {
 public:
  bool playOnStart = false;

  void OnFlashStart();
  /// Back to the colour that it had before.
  void StopFlash();

  void Wire(Wires& w) override;

 protected:
  void Start() override;

 private:
  bool Resolve();

  Ref<Graphic> flashingUi;
  Color originColor;
};

}  // namespace Zeph
