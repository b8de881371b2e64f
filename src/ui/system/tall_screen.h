#pragma once

#include "core/engine.h"
#include "engine/base/geometry.h"
#include "engine/scene/component.h"

namespace Zeph {

/// Its node grows and moves with the height of the screen. What a layout says here holds for a tall phone (9:20);
/// on screens between that and the usual one the values are interpolated.
class TallScreen : public Component {
 public:
  /// How much larger.
  float tallScale = 1;
  /// How much further right and down.
  Vec2 tallMove;
  /// How much wider and higher: what lies in it stays as large as it is.
  Vec2 tallRoom;

  void Wire(Wires& w) override;

 protected:
  void Awake() override;

 private:
  void Adjust(float height);

  Vec2 place, room;
  Vec3 scale;
};

}  // namespace Zeph
