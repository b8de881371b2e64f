#pragma once

#include "engine/render/graphic.h"

namespace engine {

/// Catches touches over its node, unseen. Around a small one it reaches further than what is drawn: nobody hits
/// less than that with a thumb.
class TouchField : public Graphic {
 public:
  static constexpr float smallest = 80;

  TouchField() { catchesTouch = true; }

  void Draw(Brush&) override {}
  bool Contains(Vec2 localPoint) const override;
};

}  // namespace engine
