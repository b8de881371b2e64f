#pragma once

#include "core/engine.h"
#include "engine/base/signal.h"
#include "engine/scene/component.h"
#include "engine/scene/node.h"

namespace Zeph {

/// The header of a main scene.
class UIHeader : public Component {
 public:
  Ref<Node> content;
  Property<bool> visible{true};

  void SetVisible(bool shown) { visible.Set(shown); }

  void Wire(Wires& w) override;

 protected:
  void Awake() override;
};

}  // namespace Zeph
