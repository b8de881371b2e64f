/*
 * Takes a component through its life: Refresh compares what it should be with what it is and runs
 * the steps between, and Remove ends it for good. The flags are set before the step they belong
 * to, so a step that switches its own component comes back here without running twice.
 */
#include "engine/scene/component.h"

#include "engine/app.h"
#include "engine/base/log.h"
#include "engine/scene/node.h"
#include "engine/scene/steps.h"

namespace engine {

Component::Component() = default;
Component::~Component() = default;

bool Component::IsActive() const { return isEnabled && node && node->IsActive() && !IsGone(); }

void Component::SetEnabled(bool enabled) {
  if (enabled == isEnabled) return;
  isEnabled = enabled;
  // Before Awake only the flag is kept; Refresh uses it once the node is active.
  if (isAwake) Refresh();
}

void Component::StartRoutine(Routine routine) {
  Routine slot;
  StartRoutine(slot, std::move(routine));
}

void Component::StartRoutine(Routine& slot, Routine routine) {
  if (node && node->IsActive() && !IsGone()) {
    App::Get().routines.Start(*this, std::move(routine), &slot);
    return;
  }
  LogWarning(TypeName(*this) + ": a routine can't start on an inactive node");
  slot = {};
}

void Component::StopRoutines() { App::Get().routines.StopAll(*this); }

void Component::Step(std::string_view name, void (Component::*step)()) {
  Attempt(*this, name, [&] { (this->*step)(); });
}

// Awake depends on the node alone, so a disabled component still gets it, but no OnEnable.
// Disabling leaves routines running; only an inactive node stops them.
void Component::Refresh() {
  const bool isNodeActive = node->IsActive();
  if (isNodeActive && !isAwake) {
    isAwake = true;
    App::Get().steps.Add(*this);
    Step("Awake", &Component::Awake);
  }
  if (!isAwake || IsGone()) return;
  // Awake may have switched it, or its node, off.
  const bool shouldBeOn = isEnabled && node->IsActive();
  if (shouldBeOn != isOn) {
    isOn = shouldBeOn;
    isOn ? Step("OnEnable", &Component::OnEnable) : Step("OnDisable", &Component::OnDisable);
  }
  if (!node->IsActive()) StopRoutines();
}

void Component::Remove() {
  if (IsGone()) return;
  if (isOn) {
    isOn = false;
    Step("OnDisable", &Component::OnDisable);
  }
  // A component whose node was never active had no Awake and gets no OnDestroy.
  if (isAwake) Step("OnDestroy", &Component::OnDestroy);
  Vanish();
  StopRoutines();
}

}  // namespace engine
