/*
 * Keeps an on/off state that decides which style a control wears, and lets a group switch its
 * other members off when one goes on. Taps and direct calls both go through SetOn, which hands a
 * toggle that goes on to its group's Choose. Choose then calls SetOn(false) on the others, and
 * that doesn't come back to Choose.
 */
#include "engine/widgets/toggle.h"

#include <algorithm>

#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/widgets/look.h"

namespace engine {
namespace {

const Kind<ToggleGroup> kind("ToggleGroup");

const ElementKind element("toggle", [](ElementBuild& build) {
  auto& toggle = build.node.Add<Toggle>();
  toggle.Build(build);
  toggle.SetOn(build.Flag("on"));
});

}  // namespace

// ---------------------------------------------------------------- one

void Toggle::Awake() {
  StyledControl::Awake();
  // A group that was set before waking takes precedence over one further up the tree.
  auto* above = group ? nullptr : node->GetAbove<ToggleGroup>(true);
  if (above) SetGroup(*above);
}

std::string Toggle::WornStyle() const { return isOn ? Look(Kind(), Style()).Text("on", Style()) : Style(); }

void Toggle::SetOn(bool on) {
  if (on == isOn) return;
  isOn = on;
  Dress();
  // The others go off first, so whoever hears this toggle's change finds them already off.
  if (isOn && group) group->Choose(*this);
  changed.Emit(isOn);
}

void Toggle::SetGroup(ToggleGroup& next) {
  group = next;
  next.Join(*this);
}

void Toggle::OnPointerClick(const PointerEvent&) {
  // In a group, a tap on the toggle that is on does nothing.
  if (IsInteractable() && !(isOn && group)) SetOn(!isOn);
}

// ---------------------------------------------------------------- many

void ToggleGroup::Join(Toggle& toggle) {
  std::erase_if(toggles, [](const auto& each) { return !each; });
  if (std::find(toggles.begin(), toggles.end(), &toggle) == toggles.end()) toggles.emplace_back(toggle);
  // One that joins while on displaces the one chosen before.
  if (toggle.IsOn()) Choose(toggle);
}

void ToggleGroup::Choose(Toggle& toggle) {
  // Whoever hears of a change may add or remove one.
  const auto present = toggles;
  for (const auto& each : present) {
    if (each && each != &toggle) each->SetOn(false);
  }
  ShowChosen(toggle);
}

Toggle* ToggleGroup::Chosen() const {
  const auto found =
      std::find_if(toggles.begin(), toggles.end(), [](const auto& each) { return each && each->IsOn(); });
  return found == toggles.end() ? nullptr : found->Get();
}

}  // namespace engine
