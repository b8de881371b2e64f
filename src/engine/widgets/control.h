#pragma once

#include "engine/base/signal.h"
#include "engine/scene/component.h"
#include "engine/scene/input.h"

namespace engine {

/// The base of what one can press, switch or write in. Its look follows its state; its own switch, a lock and the
/// groups above decide together whether it reacts.
class Control : public Component, public PressListener, public HoverListener {
 public:
  enum class State { Normal, Pressed, Disabled };

  /// Its own switch, with a disabled look.
  bool IsSwitchedOn() const { return isSwitchedOn; }
  void SetInteractable(bool interactable);
  /// A short lock after a tap, with no look of its own.
  void SetLocked(bool locked) { isLocked = locked; }
  bool IsLocked() const { return isLocked; }
  /// Whether a tap does something now.
  bool IsInteractable() const;

  State GetState() const { return state; }
  Signal<State> stateChanged;

  /// Ends the press without a tap, because something else has taken the touch over, as a list does that scrolls.
  void Release();

  void OnPointerDown(const PointerEvent& event) override;
  void OnPointerUp(const PointerEvent& event) override;
  void OnPointerEnter(const PointerEvent& event) override;
  void OnPointerExit(const PointerEvent& event) override;

 protected:
  void Awake() override;
  void OnDisable() override;
  /// Shows the state: sprites, colours, a small movement.
  virtual void Show(State) {}

 private:
  void Touch(bool isHere);
  void Refresh();

  bool isSwitchedOn = true;
  bool isLocked = false;
  bool isPressed = false;
  bool isTouched = false;  // the finger is over it
  double pressedAt = 0;
  State state = State::Normal;
};

}  // namespace engine
