#include "ui/input/ui_click_snatcher.h"

#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/control.h"
#include "game/sound_manager.h"

namespace Zeph {
namespace {

const Kind<UIClickSnatcher> kind("UIClickSnatcher");

}  // namespace

void UIClickSnatcher::Wire(Wires& w) { w.Set(isPlaySe, "isPlaySe").Set(cueName, "cueName"); }

void UIClickSnatcher::SetInteractable(bool open) {
  isOpen = open;
  if (auto* control = node->Get<Control>()) control->SetLocked(!open);
}

/// The page hears of a tap before this guard does, and may switch its control off: whether the tap counts is seen
/// here.
void UIClickSnatcher::OnPointerUp(const PointerEvent&) {
  const auto* control = node->Get<Control>();
  isAccepted = isOpen && (!control || control->IsInteractable());
}

void UIClickSnatcher::OnPointerClick(const PointerEvent&) {
  se = ChooseCue();
  if (isPlaySe) PlaySe();
  if (isAccepted) ClickSubject.Emit(this);
}

std::string UIClickSnatcher::ChooseCue() const {
  const Node* above = node->Parent();
  if (above && above->name == "BackButton") return "se_system_tap_cansel";
  if (node->name == "TapStartButton") return "se_system_tap_to_start";
  return cueName;
}

void UIClickSnatcher::PlaySe() const { SoundManager::Instance().PlaySe(se, false); }

}  // namespace Zeph
