#pragma once

#include "engine/scene/node.h"
#include "engine/scene/tween.h"

namespace engine {

/// How something gives way under a finger: down by a little, or smaller. It answers at once and comes back softly.
class PressMotion {
 public:
  Ref<Node> moved;
  float sink = 0;
  float scale = 1;

  void Show(const Object& owner, bool isPressed);

 private:
  void Apply(float share);

  float depth = 0;
  Tween tween;
};

}  // namespace engine
