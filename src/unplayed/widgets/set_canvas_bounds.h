#pragma once

#include "core/engine.h"
#include "engine/scene/component.h"

namespace Zeph {

/// Keeps a panel on the part of the screen that can be used: all of it.
class SetCanvasBounds : public Component {
 public:
  Ref<Node> panel;

  void Wire(Wires& w) override;

 protected:
  void Awake() override;
};

}  // namespace Zeph
