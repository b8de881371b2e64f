#pragma once

#include "core/engine.h"
#include "engine/base/signal.h"
#include "engine/scene/component.h"
#include "engine/scene/input.h"

namespace engine {
class Button;
}

namespace Zeph {

/// Runs the action when the button has been pressed for a while, once a press. When the finger lets go, the button
/// hears its click all the same.
Subscription OnHold(Button& button, const Object& owner, Action action);

/// Counts the time of a press on the button's node, wherever the finger goes meanwhile. Where a list scrolls
/// instead, nothing is held.
class UnitIconButton : public Component, public PressListener {
 public:
  static constexpr double HOLD_TIME = 0.6;

  Signal<> held;

  void OnPointerDown(const PointerEvent&) override;
  void OnPointerUp(const PointerEvent&) override { waiting.End(); }

 protected:
  void OnDisable() override { waiting.End(); }

 private:
  Subscription waiting;
};

}  // namespace Zeph
