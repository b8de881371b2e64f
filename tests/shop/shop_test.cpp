/*
 * Opens the shop page in a running game and checks which clip its keeper plays after taps and
 * pauses, and which story tab is shown. Come loads the page and waits until its fade is over;
 * after that Tap, Next or passing time move the keeper along, and Doing tells where that has led
 * him. Come has to be first, as the others look into the page.
 */
#include "data/user_data_pack.h"
#include "engine/scene/animator.h"
#include "engine/scene/node.h"
#include "engine/widgets/button.h"
#include "engine/widgets/scroll_view.h"
#include "engine/widgets/toggle.h"
#include "game/game_manager.h"
#include "shop/shop_canvas_controller.h"
#include "shop/shop_keeper.h"
#include "tests/support/running_game.h"
#include "ui/lists/scroll_list_controller.h"
#include "ui/partners/small_figure.h"

using namespace Zeph;
using Shop::ShopArgs;

namespace {

class ShopTest : public GameAtPage {
 protected:
  Shop::ShopCanvasController& Come(Shop::ShopCanvasController::Args args = {}) {
    Page(Loaded())->GoTo<Shop::ShopCanvasController>(std::move(args));
    // Waits for 300 frames at most. The page must be there and no longer fade.
    for (int i = 0; i < 300 && (!Page("Shop") || Page("Shop")->IsFade()); ++i) Frames(1);
    return dynamic_cast<Shop::ShopCanvasController&>(*Page("Shop"));
  }
  Animator& Keeper() { return *Ref(Page("Shop")->node->GetFirstBelow<SmallFigure>()->Clips()); }
  void Tap() { Page("Shop")->node->GetFirstBelow<Shop::ShopKeeper>()->touchArea->clicked.Emit(); }
  /// What he does, without the number of the clip.
  std::string Doing() {
    const std::string clip = Keeper().Current();
    // "entry1" becomes "entry", while "sleep_touch" stays whole. An empty name passes too: npos
    // equals size() - 1 there.
    return clip.find_last_of("12") == clip.size() - 1 ? clip.substr(0, clip.size() - 1) : clip;
  }
  std::string Next() {
    Keeper().Finish();
    return Doing();
  }
};

TEST_F(ShopTest, TheKeeperFallsAsleepWhenNobodyTouchesHim) {
  Come();
  EXPECT_EQ(Doing(), "entry");
  EXPECT_EQ(Next(), "sleep");
  Run(20);
  EXPECT_EQ(Doing(), "sleep") << "until somebody wakes him";
  EXPECT_GT(Keeper().fps, 0) << "a page at rest costs little";
  Tap();
  EXPECT_EQ(Keeper().fps, 0);
  EXPECT_EQ(Doing(), "sleep_touch");
  EXPECT_EQ(Next(), "stay");

  const std::string first = Keeper().Current();
  Next();
  EXPECT_EQ(Doing(), "stay");
  EXPECT_NE(Keeper().Current(), first) << "he changes between two";

  Tap();
  EXPECT_EQ(Doing(), "touch");
  Run(1);
  const auto begun = Keeper().Current();
  // The name alone wouldn't show a clip that starts over, so a start from here on counts as a
  // failure.
  Keeper().entered.Subscribe(Keeper(), [](const std::string&) { ADD_FAILURE() << "a second tap is lost on him"; });
  Tap();
  EXPECT_EQ(Keeper().Current(), begun);
}

TEST_F(ShopTest, TenSecondsAfterTheLastTapHeNodsOff) {
  Come();
  Next();
  Tap();
  Run(7);
  EXPECT_EQ(Doing(), "stay");
  // Seven and nine seconds make sixteen since the tap, past the ten.
  Run(9);
  EXPECT_EQ(Doing(), "sleep");
}

TEST_F(ShopTest, AGreetingIsOnlyCutShortWhenItIsADoze) {
  Come();
  // entry1 is played out in spite of the tap; entry2, below, is cut short by it.
  Keeper().Play("entry1");
  Tap();
  EXPECT_EQ(Keeper().Current(), "entry1");
  EXPECT_EQ(Next(), "stay") << "the tap keeps him awake";
  Keeper().Play("entry2");
  Tap();
  EXPECT_EQ(Keeper().Current(), "sleep_touch");
}

TEST_F(ShopTest, OpensAtTheTabThatItIsGiven) {
  const auto shown = [](const Shop::ShopCanvasController& page) {
    return std::string(page.mainStories->node->IsActive() ? "main" : "") +
           (page.partnerStories->node->IsActive() ? "partner" : "");
  };
  GameManager::Instance()->user->user_quest_main = {{.main_member_id = 3, .active_flg = 1}};
  auto& usual = Come();
  EXPECT_EQ(shown(usual), "main");
  // The main_member_id of the active row. Without a row it is 1, as the last check shows.
  EXPECT_EQ(usual.shopArgs.orderNum, 3);
  usual.partnerToggle->SetOn(true);
  EXPECT_EQ(shown(usual), "partner");

  GameManager::Instance()->user->user_quest_main = {};
  // Come stops waiting at once if a shop that has faded in is still there, so the old page has to
  // go first.
  Page("Shop")->StartNextScene("B");
  Run(1);
  EXPECT_EQ(shown(Come(ShopArgs{.shopType = ShopArgs::PARTNER})), "partner");
  Page("Shop")->StartNextScene("B");
  Run(1);
  EXPECT_EQ(Come().shopArgs.orderNum, 1);
}

}  // namespace
