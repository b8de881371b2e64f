#pragma once

#include "engine/scene/component.h"

namespace engine {

/// Who looks at a part of the picture. Layers that it draws lie above those of cameras with a lower depth.
class Camera : public Component {
 public:
  float depth = -1;
};

}  // namespace engine
