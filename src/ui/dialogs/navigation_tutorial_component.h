#pragma once

#include "core/engine.h"
#include "engine/scene/component.h"

namespace engine {
class Button;
}

namespace Zeph {

/// Guides the player through one step that he does with his own hands.
class NavigationTutorialComponent : public Component {
 public:
  /// A tap on it ends the step.
  Ref<Button> button;

  virtual void Activate(Action endCB);

  void Wire(Wires& w) override;
};

}  // namespace Zeph
