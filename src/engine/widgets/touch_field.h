#pragma once

#include "engine/scene/graphic.h"

namespace engine {

/// Catches touches over its node, unseen. Around a small node it reaches beyond what is drawn, because a thumb
/// can't hit anything smaller.
class TouchField : public Graphic {
 public:
  static constexpr float smallest = 80;

  TouchField() { catchesTouch = true; }

  void Draw(Brush&) override {}
  bool Contains(Vec2 localPoint) const override;
};

}  // namespace engine
