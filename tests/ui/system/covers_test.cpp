/*
 * Checks what stays visible, and in which drawing order, while a page is covered or exchanged. The
 * order is read from Stack::Build, which lists graphics from the back to the front, and known
 * graphics are recognised in it by their address. The tests on TabsTest play a change of page
 * frame by frame, tap the Home tab during the dark, and write down which parts of the frame lie
 * above the cover. A part that both pages share is expected to stay lit throughout; a part that
 * one of them lacks is not.
 */
#include "engine/platform/view.h"
#include "engine/scene/graphic.h"
#include "engine/scene/input.h"
#include "engine/scene/stack.h"
#include "engine/widgets/button.h"
#include "engine/widgets/image.h"
#include "engine/widgets/label.h"
#include "game/game_manager.h"
#include "quest/quest_chara_select_canvas_controller.h"
#include "scenario/stage/fade.h"
#include "scenario/stage/fade_image.h"
#include "tests/support/running_game.h"
#include "ui/dialogs/base_dialog_content.h"
#include "ui/dialogs/common_dialog.h"
#include "ui/system/footer.h"
#include "ui/system/header.h"
#include "ui/system/loading.h"
#include "ui/system/page_fade.h"
#include "ui/system/title.h"

using namespace Zeph;

namespace {

TEST_F(GameAtPage, ACoverHidesThePageAndNeitherWhoWaitsNorWhoAsks) {
  Page("A")->SetFooterVisible(true);
  Node& page = *Page("A")->node;
  Fade& front = *Fade::Create(&page);
  Fade& back = *Fade::Create(&page);
  const auto& ground = page.AddChild().Add<Image>();
  // Both covers are children of the same page and differ in the second argument, which decides
  // whether a cover lies behind the page or over the page and its footer.
  front.FadeInRestore("#000000", "front", "0");
  back.FadeInRestore("#000000", "back", "0");
  GameManager::Instance()->StartLoading();
  CommonDialog::OkOnly("題", "本文");
  Run(1);

  // The table happens to stand in the expected order, but that proves nothing by itself: the outer
  // loop below runs over the stack, so the stack alone decides the order of the names.
  const std::pair<const char*, const Component*> parts[] = {
      {"back cover", back.fadeImage.Get()},
      {"page", &ground},
      {"footer", app.scenes.FindFirst<System::Footer>()->content->GetFirstBelow<Graphic>()},
      {"front cover", front.fadeImage.Get()},
      {"waiting", app.scenes.FindFirst<System::Loading>()->fadeBG.Get()},
      {"dialog", DialogManager::Instance()->Current()->node->GetFirstBelow<Graphic>()}};
  std::string order;
  for (const StackEntry& entry : Stack::Build(app.scenes, app.view.Bounds())) {
    for (const auto& [name, part] : parts) {
      // A part that is not drawn adds no name, so a missing part fails the comparison just as a
      // misplaced one does.
      if (entry.graphic.Get() == part) order += std::string(name) + ", ";
    }
  }
  EXPECT_EQ(order, "back cover, page, footer, front cover, waiting, dialog, ");
}

TEST_F(GameAtPage, TheBoatComesToWhoWaitsAndNeverFlashesAtTheEndOfAShortWait) {
  System::PageFade& cover = *app.scenes.FindFirst<System::PageFade>();
  const auto* boat = cover.mascotLoadingAnimation->GetFirstBelow<Image>(true);
  // An active node is not enough: the boat counts as seen once it has a sprite as well.
  const auto isSeen = [&] { return cover.mascotLoadingAnimation->IsActive() && boat->GetSprite(); };
  cover.SceneFade({});
  // The wait ends after 0.8 s, before the boat is due. The frames that follow are checked one by
  // one, because a flash could last a single frame.
  Run(0.8);
  cover.SceneFadeIn({});
  for (int frame = 0; frame < 15; ++frame) {
    Frames(1);
    EXPECT_FALSE(isSeen()) << "in frame " << frame;
  }
  cover.SceneFade({});
  // This wait is long enough for the boat to come. It must then still be there one frame after the
  // cover starts to lift, and not vanish ahead of it.
  Run(1.2);
  EXPECT_TRUE(isSeen());
  cover.SceneFadeIn({});
  Frames(1);
  EXPECT_TRUE(isSeen()) << "it goes with the cover";
}

class TabsTest : public GameAtPage {
 protected:
  /// Plays until the page stands. As long as it is covered, somebody taps the tab of Home. Answers what has been
  /// lit above the cover, anew whenever that has changed.
  std::string LitUntil(const std::string& page) {
    // AboveCover never answers "nothing yet", so the first covered frame is always written down.
    // When nothing is lit in it, the answer is ";" and not an empty string.
    std::string all, last = "nothing yet";
    // The page has to exist and to have finished its fade. The limit of 90 frames keeps a page
    // that never comes from hanging the test; the check of Loaded then fails instead.
    for (int frame = 0; frame < 90 && (!Page(page) || Page(page)->IsFade()); ++frame) {
      if (cover.FadeAlpha() > 0) TapHome();
      Frames(1);
      const std::string now = AboveCover();
      // The exchange is reached only under the cover. It stores the new state and compares the old
      // one with it, so ten frames of " board tabs" give one " board tabs;", and a part that goes
      // out midway adds a second entry.
      if (cover.FadeAlpha() > 0 && std::exchange(last, now) != now) all += now + ";";
    }
    // A tap that got through would start a change to Home. This second gives it time to show in
    // Loaded.
    Run(1);
    EXPECT_EQ(Loaded(), page);
    return all;
  }

  System::PageFade& cover = *app.scenes.FindFirst<System::PageFade>(true);

 private:
  void TapHome() {
    const Vec2 home = footer.btns[0].btn->node->WorldBounds().Middle();
    app.input.PointerDown(0, home);
    app.input.PointerUp(0, home);
  }
  std::string AboveCover() {
    // The names begin with a space because they are joined in stack order: the board is drawn
    // before the tabs, which gives " board tabs".
    const std::pair<const char*, Node*> parts[] = {
        {" tabs", footer.content.Get()},
        {" header", app.scenes.FindFirst<System::Header>(true)->content.Get()},
        {" board", app.scenes.FindFirst<System::Title>(true)->titleBoard.Get()}};
    std::string above;
    for (const StackEntry& entry : Stack::Build(app.scenes, app.view.Bounds())) {
      // The stack runs from back to front, so all that was gathered before the cover's own picture
      // lies beneath it and is dropped.
      if (entry.graphic->node == cover.objImg.Get()) above.clear();
      for (const auto& [name, part] : parts) {
        // The first graphic below a part stands for the whole part.
        if (entry.graphic.Get() == part->GetFirstBelow<Graphic>()) above += name;
      }
    }
    return above;
  }

  System::Footer& footer = *app.scenes.FindFirst<System::Footer>(true);
};

TEST_F(TabsTest, OfTheFrameStaysLitWhatBothPagesHaveOfItAndNothingReactsInTheDark) {
  Come("Menu");
  // The rows are a chain, each page being opened from the one before, so their order matters. Shop
  // to Gallery keeps board and tabs, Gallery to Home keeps the tabs alone, and Library to Option
  // keeps nothing.
  for (const auto& [page, lit] : {std::pair("Shop", " board tabs;"),
                                  {"Gallery", " board tabs;"},
                                  {"Home", " tabs;"},
                                  {"Library", " tabs;"},
                                  {"Option", ";"},
                                  {"Menu", ";"}}) {
    Page(Loaded())->StartNextScene(page);
    EXPECT_EQ(LitUntil(page), lit) << page;
  }
}

TEST_F(TabsTest, StayLitAlsoWhereArgumentsDecideWhetherAPageHasThem) {
  using Quest::CharaSelect::CharaSelectCanvasController;
  using Quest::CharaSelect::CharaSelectType;
  const std::string choice = CharaSelectCanvasController::PAGE;
  Come("Library");
  Page("Library")->GoTo<CharaSelectCanvasController>({.type = CharaSelectType::MEMORY});
  EXPECT_EQ(LitUntil(choice), " board tabs;");
  Page(choice)->StartNextScene("Gallery");
  EXPECT_EQ(LitUntil("Gallery"), " board tabs;");
  // No arguments are given on the way back, yet the board and the tabs are expected to stay lit,
  // so the page has to be judged by those it was left with.
  Page("Gallery")->StartPrevScene();
  EXPECT_EQ(LitUntil(choice), " board tabs;") << "as it was left";
  Come("Home");
  // It is the same page as before, but with this type it shares nothing with Home, not even the
  // tabs.
  Page("Home")->GoTo<CharaSelectCanvasController>({.type = CharaSelectType::CHARA_CHANGE});
  EXPECT_EQ(LitUntil(choice), ";");
}

TEST_F(TabsTest, TheLitBoardGoesFromOneTitleToTheNext) {
  const Label& board = *app.scenes.FindFirst<System::Title>(true)->title;
  std::string shown;
  TestPage::onStart["B"] = [&](TestPage& page) {
    page.ChangeTitle("標");
    EXPECT_EQ(board.Text(), "標") << "the page is seen in the same frame";
  };
  Page("A")->StartNextScene("B");
  for (int frame = 0; frame < 30; ++frame) {
    Frames(1);
    // A title is added only when it differs from the last one, so an empty or third title between
    // the two would show up in the result.
    if (!shown.ends_with(board.Text() + ";")) shown += board.Text() + ";";
  }
  EXPECT_EQ(shown, "「A」;標;");
}

TEST_F(TabsTest, WhatIsLitGoesDarkWhenTheGameLeavesAllPages) {
  // The change to Shop is broken off at two different moments. The tabs and the board that were
  // kept lit for Shop must not outlast it.
  for (const double seconds : {0.1, 0.25}) {
    Come("Menu");
    Page("Menu")->StartNextScene("Shop");
    Run(seconds);
    GameManager::Instance()->ChangeScene("Home");
    EXPECT_EQ(LitUntil("Home"), ";") << seconds;
  }
}

}  // namespace
