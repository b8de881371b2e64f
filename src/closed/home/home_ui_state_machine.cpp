/*
 * Brings in the parts of a home by the events of its own animation. The opening's events come back
 * through OnEvent, and those named like a trigger start the clip of their part. The part at the
 * top right also starts a routine that brings in its groups one by one and then marks waiting
 * presents. A return to the page plays the neutral animation instead, whose NeutralAnimFinish
 * leads to the same mark.
 */
#include "closed/home/home_ui_state_machine.h"

#include <algorithm>

#include "closed/home/right_top_ui_option_data.h"
#include "engine/scene/animator.h"
#include "engine/scene/node.h"
#include "engine/scene/part_of.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "game/game_manager.h"
#include "net/common.h"

namespace Zeph {
namespace {

const Kind<HomeUIStateMachine> kind("HomeUIStateMachine");

/// Clips of the parts, by UI_TRIGGER. The opening calls them by these names, too.
constexpr std::array triggers{"MainUITrigger", "MessageUITrigger", "StillUITrigger", "LeftTopUITrigger",
                              "RightTopUITrigger"};

}  // namespace

void HomeUIStateMachine::Wire(Wires& w) {
  // The order must be that of UI_TRIGGER, since SetUITrigger uses its value as the index.
  w(parts[0], "MainUIObject")(parts[1], "MessageUIObject")(parts[2], "StillUIObject")(parts[3], "LeftTopUIObject");
  w(parts[4], "RightTopUIObject")(groups, "group")(rightTopUIOption, "rightTopUIOption");
}

void HomeUIStateMachine::StartAnimation() { PartOf<Animator>(*node).Play("AnimeUiTrigger"); }

/// Buttons at the top right that are just coming in go on with it.
void HomeUIStateMachine::StartNeutralAnimation() {
  PartOf<Animator>(*node).Play("AnimUINeutral");
  parts[static_cast<size_t>(UI_TRIGGER::LEFT_TOP_UI)]->Play("LeftTopUINeutralTrigger");
}

void HomeUIStateMachine::SetUITrigger(UI_TRIGGER trigger) {
  const auto part = static_cast<size_t>(trigger);
  if (part >= parts.size()) return;
  parts.at(part)->Play(triggers.at(part));
  if (trigger != UI_TRIGGER::RIGHT_TOP_UI) return;
  // An earlier entrance may still be waiting between two groups; left running, it would start the
  // remaining ones a second time.
  entering.Stop();
  StartRoutine(entering, EnterRightTop());
}

Routine HomeUIStateMachine::EnterRightTop() {
  for (size_t i = 0; i < groups.size(); ++i) {
    SetRightTopUITrigger(static_cast<RIGHT_TOP_GROUP>(i));
    // The wait follows the last group, too: five groups at 0.5 seconds finish after 2.5 seconds.
    co_await Seconds(rightTopUIOption->betweenButtonToButtonSpan);
  }
  RightTopUiAnimFinish();
}

void HomeUIStateMachine::SetRightTopUITrigger(RIGHT_TOP_GROUP group) {
  groups.at(static_cast<size_t>(group))->Play("StartTrigger");
}

void HomeUIStateMachine::SetRightTopUINeutralTrigger(RIGHT_TOP_GROUP group, bool isPermit) {
  Animator& shown = *groups.at(static_cast<size_t>(group));
  if (isPermit) return shown.Play("NeutralTrigger");
  // Only a group that is showing its mark is put to rest. One that plays something else is left to
  // it.
  if (shown.Current() == "NeutralTrigger") shown.Play("Rest");
}

/// Nobody counts news, so only presents can wait. The server tells how many.
void HomeUIStateMachine::RightTopUiAnimFinish() {
  // Needs at least two groups, as PRESENT has the index 1 and at() throws beyond the end.
  SetRightTopUINeutralTrigger(RIGHT_TOP_GROUP::PRESENT, GameManager::Instance()->common->badge.box > 0);
}

bool HomeUIStateMachine::OnEvent(std::string_view event) {
  const auto trigger = std::ranges::find(triggers, event);
  if (trigger != triggers.end()) {
    // The place in triggers is the value of the UI_TRIGGER: StillUITrigger, at 2, gives STILL_UI.
    SetUITrigger(static_cast<UI_TRIGGER>(trigger - triggers.begin()));
  } else if (event == "Init") {
    Init.Emit();
  } else if (event == "NeutralAnimFinish") {
    RightTopUiAnimFinish();
  } else {
    return false;
  }
  return true;
}

}  // namespace Zeph
