#pragma once

#include "core/engine.h"
#include "engine/base/geometry.h"
#include "engine/scene/component.h"

namespace Zeph {

/// For developers: flies to wherever the screen was touched last.
class LookPlay : public Component {
 public:
  /// Each frame it goes a fifth of the way that is left.
  static constexpr float speed = 5;

 protected:
  void Update() override;

 private:
  Vec2 position;
};

}  // namespace Zeph
