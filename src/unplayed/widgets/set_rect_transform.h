#pragma once

#include "core/engine.h"
#include "engine/base/geometry.h"
#include "engine/scene/component.h"

namespace Zeph {

/// Holds a node at a place, whatever else moves it.
class SetRectTransform : public Component {
 public:
  Vec2 pos;
  Ref<Node> rectTransform;

  void Wire(Wires& w) override;

 protected:
  void Update() override;
};

}  // namespace Zeph
