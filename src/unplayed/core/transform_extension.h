#pragma once

#include "engine/scene/node.h"

/// Changes one part of a node's placement and keeps the others.
namespace Zeph::TransformExtension {

inline void SetLocalPositionX(engine::Node& node, float x) {
  const engine::Vec3 old = node.Position();
  node.SetPosition({x, old.y, old.z});
}
inline void AddLocalPositionX(engine::Node& node, float x) {
  node.SetPosition(node.Position() + engine::Vec3{x, 0, 0});
}
inline void AddLocalPositionY(engine::Node& node, float y) {
  node.SetPosition(node.Position() + engine::Vec3{0, y, 0});
}
inline void SetLocalScale(engine::Node& node, float x, float y, float z) { node.SetScale({x, y, z}); }

}  // namespace Zeph::TransformExtension
