#include "engine/widgets/control.h"

#include "engine/app.h"
#include "engine/base/timers.h"
#include "engine/scene/node.h"
#include "engine/widgets/touch_field.h"

namespace engine {
namespace {

/// A tap is seen this long, however quick it was.
constexpr double shortestPress = 0.06;

}  // namespace

void Control::Awake() { node->GetOrAdd<TouchField>(); }

void Control::OnDisable() { Release(); }

void Control::SetInteractable(bool interactable) {
  isSwitchedOn = interactable;
  Refresh();
}

bool Control::IsInteractable() const {
  return isSwitchedOn && !isLocked && IsActive() && Input::IsInteractable(*node);
}

void Control::OnPointerDown(const PointerEvent&) {
  if (!IsInteractable()) return;
  isPressed = true;
  pressedAt = App::Get().GameTime();
  Refresh();
}

void Control::OnPointerUp(const PointerEvent&) { Release(); }

void Control::Release() {
  isPressed = false;
  Refresh();
}

void Control::OnPointerEnter(const PointerEvent&) { Touch(true); }

/// Springing back shows that letting go out there does nothing.
void Control::OnPointerExit(const PointerEvent&) { Touch(false); }

void Control::Touch(bool isHere) {
  isTouched = isHere;
  Refresh();
}

void Control::Refresh() {
  const State next = !isSwitchedOn ? State::Disabled : isPressed && isTouched ? State::Pressed : State::Normal;
  if (next == state) return;
  const double rest = pressedAt + shortestPress - App::Get().GameTime();
  if (state == State::Pressed && next == State::Normal && rest > 0) {
    App::Get().timers.After(*this, rest, [this] { Refresh(); });
    return;
  }
  state = next;
  Show(state);
  stateChanged.Emit(state);
}

}  // namespace engine
