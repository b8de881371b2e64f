#pragma once

#include "engine/base/geometry.h"
#include "engine/scene/component.h"

namespace engine {

/// What a node asks of the row or column in which it stands; below 0 it asks nothing in that direction.
class LayoutElement : public Component {
 public:
  /// It gets at least this much. When there is too little room, it gives up what it prefers beyond that.
  Vec2 minimum{-1, -1};
  Vec2 preferred{-1, -1};

  void Wire(Wires& w) override;
};

}  // namespace engine
