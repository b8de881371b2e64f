#pragma once

#include "core/engine.h"
#include "engine/base/signal.h"
#include "engine/scene/component.h"
#include "engine/scene/node.h"

namespace Zeph::System {

/// What lies behind pages that have no picture of their own.
class BackGround : public Component {
 public:
  Ref<Node> content;
  Property<bool> visible;

  void Wire(Wires& w) override;

 protected:
  void Awake() override;
};

}  // namespace Zeph::System
