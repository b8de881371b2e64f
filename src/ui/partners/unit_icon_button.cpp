#include "ui/partners/unit_icon_button.h"

#include <utility>

#include "engine/app.h"
#include "engine/base/timers.h"
#include "engine/scene/node.h"
#include "engine/scene/part_of.h"
#include "engine/widgets/button.h"
#include "game/sound_manager.h"

namespace Zeph {

Subscription OnHold(Button& button, const Object& owner, Action action) {
  return button.node->GetOrAdd<UnitIconButton>().held.Subscribe(owner, std::move(action));
}

/// Where a list scrolls instead, the button is no longer pressed.
void UnitIconButton::Awake() {
  PartOf<Button>(*node).stateChanged.Subscribe(*this, [this](Control::State state) {
    waiting.End();
    if (state != Control::State::Pressed) return;
    waiting = App::Get().timers.After(*this, HOLD_TIME, [this] {
      SoundManager::Instance().PlayButtonSe();
      held.Emit();
    });
  });
}

}  // namespace Zeph
