/*
 * Drives the animated parts of a sample home: all together when the page has faded in or on
 * btnFirst, back to neutral on btnReturn, and singly by a row of trigger buttons.
 */
#include "devtools/home_samples_page.h"

#include "closed/home/home_ui_state_machine.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "engine/widgets/label.h"
#include "engine/widgets/toggle.h"
#include "game/game_manager.h"
#include "net/common.h"
#include "ui/input/ui_click_extension.h"

namespace Zeph {
namespace {

const Kind<HomeSamplesPage> kind("HomeSamplesPage");

}  // namespace

void HomeSamplesPage::Wire(Wires& w) {
  w(home, "home")(btnFirst, "btnFirst")(btnReturn, "btnReturn")(triggers, "trigger");
  w(hasPresents, "hasPresents")(told, "told");
}

void HomeSamplesPage::OnStart() {
  OnTap(*btnFirst, *this, [this] { Enter(); });
  OnTap(*btnReturn, *this, [this] { home->StartNeutralAnimation(); });
  for (size_t i = 0; i < triggers.size(); ++i) {
    // The position in the list becomes the trigger, so the layout has to keep the buttons in the
    // order of UI_TRIGGER.
    OnTap(*triggers[i], *this, [this, i] { home->SetUITrigger(static_cast<HomeUIStateMachine::UI_TRIGGER>(i)); });
  }
  hasPresents->changed.Subscribe(*this, [this](bool areThere) {
    // The badge counts 1 or 0 presents. Switched off, the present's part is also sent to neutral.
    GameManager::Instance()->common->badge.box = areThere ? 1 : 0;
    if (!areThere) home->SetRightTopUINeutralTrigger(HomeUIStateMachine::RIGHT_TOP_GROUP::PRESENT, false);
  });
  home->Init.Subscribe(*this, [this] { told->SetText("さあ、どうぞ。"); });
}

void HomeSamplesPage::Enter() {
  told->SetText("いらっしゃい。");
  home->StartAnimation();
}

}  // namespace Zeph
