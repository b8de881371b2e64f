#include "ui/partners/unit_icon_button.h"

#include <utility>

#include "engine/app.h"
#include "engine/base/timers.h"
#include "engine/scene/node.h"
#include "engine/scene/part_of.h"
#include "engine/widgets/button.h"
#include "engine/widgets/scroll_view.h"
#include "game/sound_manager.h"

namespace Zeph {

Subscription OnHold(Button& button, const Object& owner, Action action) {
  return button.node->GetOrAdd<UnitIconButton>().held.Subscribe(owner, std::move(action));
}

void UnitIconButton::OnPointerDown(const PointerEvent&) {
  if (!PartOf<Button>(*node).IsInteractable()) return;
  waiting = App::Get().timers.After(*this, HOLD_TIME, [this] {
    const auto* list = node->GetAbove<ScrollView>();
    if (list && list->IsDragged()) return;
    SoundManager::Instance().PlayButtonSe();
    held.Emit();
  });
}

}  // namespace Zeph
