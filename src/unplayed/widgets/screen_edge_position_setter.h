#pragma once

#include "core/engine.h"
#include "engine/base/geometry.h"
#include "engine/scene/component.h"

namespace Zeph {

/// Keeps its node, which hangs from the middle of the screen, at an edge or in the middle.
class ScreenEdgePositionSetter : public Component {
 public:
  enum class PositionX { LEFT, CENTER, RIGHT, FREE };
  enum class PositionY { TOP, MIDDLE, BOTTOM, FREE };

  PositionX positionX = PositionX::FREE;
  PositionY positionY = PositionY::FREE;
  bool isUpdate = false;
  /// Inwards from the edges.
  Vec2 margin;

  void Wire(Wires& w) override;

 protected:
  void Update() override;

 private:
  void SetPosition();
};

}  // namespace Zeph
