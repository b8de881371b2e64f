/*
 * Follows the entrances of the home page's parts by the clips their animators enter. The fixture
 * listens to all animators below the home node and writes "node:clip " into one string. The tests
 * trigger parts or whole entrances, let time pass and compare the text, so order counts as well as
 * content.
 */
#include "closed/home/home_ui_state_machine.h"

#include "engine/scene/animator.h"
#include "engine/scene/graphic.h"
#include "engine/scene/node.h"
#include "game/game_manager.h"
#include "net/common.h"
#include "tests/support/running_game.h"

using namespace Zeph;

namespace {

class HomeUI : public GameAtPage {
 protected:
  using Trigger = HomeUIStateMachine::UI_TRIGGER;

  HomeUI() {
    Come("HomeSamples");
    home = Part("home").Get<HomeUIStateMachine>();
    for (auto* part : home->node->GetBelow<Animator>(true)) {
      part->entered.Subscribe(
          *home, [this, part](const std::string& clip) { entered += part->node->name + ":" + clip + " "; });
    }
  }
  // Forgets what was entered before, including by the trigger just set, and returns only what time
  // brings.
  std::string After(double seconds) {
    entered.clear();
    Run(seconds);
    return entered;
  }

  Ref<HomeUIStateMachine> home;
  std::string entered;
  // A reference, so that writing to it changes the game's own count.
  int& presents = GameManager::Instance()->common->badge.box;
};

TEST_F(HomeUI, EachTriggerBringsItsPart) {
  const struct {
    Trigger trigger;
    const char* entered;
  } cases[] = {{Trigger::MAIN_UI, "MainUIObject:MainUITrigger "},
               {Trigger::MESSAGE_UI, "MessageUIObject:MessageUITrigger "},
               {Trigger::STILL_UI, "StillUIObject:StillUITrigger "},
               {Trigger::LEFT_TOP_UI, "LeftTopUIObject:LeftTopUITrigger "},
               {Trigger::RIGHT_TOP_UI, "RightTopUIObject:RightTopUITrigger News:StartTrigger "},
               {static_cast<Trigger>(5), ""}};
  for (const auto& each : cases) {
    entered.clear();
    // No frame runs before the check: the part has to enter within the call itself.
    home->SetUITrigger(each.trigger);
    EXPECT_EQ(entered, each.entered);
  }
}

TEST_F(HomeUI, GroupsAtTheTopRightEnterOneAfterAnother) {
  for (const auto& [box, rest] : {std::pair(0, ""), {1, "Present:NeutralTrigger "}}) {
    presents = box;
    home->SetUITrigger(Trigger::RIGHT_TOP_UI);
    for (const char* next : {"Present", "TicketTrade", "Event", "Beginner"}) {
      // Each group has its own window of 0.12 seconds. One that came too early or too late would
      // show up in the wrong one.
      EXPECT_EQ(After(0.12), next + std::string(":StartTrigger "));
    }
    // Present goes on to a further clip only when the box holds something.
    EXPECT_EQ(After(1), rest) << box;
  }
}

TEST_F(HomeUI, WhoReturnsFindsAllOfThemAtOnce) {
  home->StartNeutralAnimation();
  // Set after the call but before the frames in which Present enters.
  presents = 1;
  EXPECT_EQ(entered, "home:AnimUINeutral LeftTopUIObject:LeftTopUINeutralTrigger ");
  EXPECT_EQ(After(1), "Present:NeutralTrigger ");
  presents = 0;
  home->StartNeutralAnimation();
  // Only the ending is compared, as other clips may be entered before it.
  EXPECT_TRUE(After(1).ends_with("Present:Rest ")) << "there are none any more";

  bool isOpen = false;
  home->Init.Subscribe(*home, [&] { isOpen = true; });
  home->StartAnimation();
  Run(0.5);
  EXPECT_FALSE(isOpen);
  EXPECT_FALSE(Part("MessageUIObject").IsActive());
  // Breaks off the slow entrance after half a second. One second later nothing may be left hidden
  // or half faded.
  home->StartNeutralAnimation();  // in the middle of it
  Run(1);
  EXPECT_TRUE(Part("MessageUIObject").IsActive());
  for (const auto& group : home->groups)
    EXPECT_EQ(group->node->GetFirstBelow<Group>()->Alpha(), 1) << group->node->name;
}

}  // namespace
