#pragma once

#include "core/engine.h"
#include "engine/base/signal.h"
#include "engine/scene/component.h"

namespace engine {
class Button;
}

namespace Zeph {

/// Runs the action when the button has been pressed for a while, once a press. When the finger lets go, the button
/// hears its click all the same.
Subscription OnHold(Button& button, const Object& owner, Action action);

/// Counts the time on the button's node.
class UnitIconButton : public Component {
 public:
  static constexpr double HOLD_TIME = 0.6;

  Signal<> held;

 protected:
  void Awake() override;

 private:
  Subscription waiting;
};

}  // namespace Zeph
