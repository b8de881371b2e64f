#pragma once

#include "core/engine.h"
#include "engine/scene/component.h"

namespace engine {
class Graphic;
}

namespace Zeph {

/// Blurs a picture, and keeps its place in the order of drawing.
class DisplayWithBlurEffectController : public Component {
 public:
  Ref<Graphic> TargetMeshRenderer;
  int OrderInLayer = 0;
  /// Pixels of the picture.
  float BlurAmount = 1;
  /// What is fainter is cut off.
  float ThresholdRatio = 0.1f;

  void Wire(Wires& w) override;

 protected:
  void Update() override;
};

}  // namespace Zeph
