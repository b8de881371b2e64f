/*
 * Tests touches against a box around the node's middle.
 */
#include "engine/widgets/touch_field.h"

#include "engine/scene/node.h"

namespace engine {

bool TouchField::Contains(Vec2 localPoint) const {
  const Box rect = node->GetRect();
  // Half extents: a rect 30 by 200 reaches 40 sideways and 100 up and down.
  const Vec2 reach{std::max(rect.Width(), smallest) / 2, std::max(rect.Height(), smallest) / 2};
  const Vec2 way = localPoint - rect.Middle();
  return std::abs(way.x) <= reach.x && std::abs(way.y) <= reach.y;
}

}  // namespace engine
