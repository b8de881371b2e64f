#include "ui/system/base_content_page.h"

#include "core/game_manager.h"
#include "engine/scene/input.h"
#include "tests/support/running_game.h"
#include "ui/dialogs/common_dialog.h"
#include "ui/system/fade.h"

using namespace Zeph;

namespace {

class PageTest : public RunningGame {
 protected:
  bool IsBackHeard() {
    int heard = 0;
    Page("A")->onPrevClick = [&] { ++heard; };
    app.input.BackKey();
    Frames(1);
    return heard == 1;
  }
};

TEST_F(PageTest, TheBackKeyWaitsHalfASecondAndStaysWithWhatIsInFront) {
  Open("A");
  EXPECT_TRUE(IsBackHeard());
  Run(0.3);
  EXPECT_FALSE(IsBackHeard());
  Run(0.3);
  EXPECT_TRUE(IsBackHeard());
  Run(1);

  CommonDialog::OkOnly("題", "本文", {});
  Run(1);
  EXPECT_FALSE(IsBackHeard());  // it closes the dialog
  Run(1);
  EXPECT_FALSE(DialogManager::Instance()->IsShow());
  EXPECT_TRUE(IsBackHeard());
  Run(1);

  GameManager* game = GameManager::Instance();
  game->StartLoading();
  Run(0.5);
  EXPECT_FALSE(IsBackHeard());
  int ends = 0;
  game->EndLoading([&] { ++ends; });
  EXPECT_EQ(ends, 1);
  game->StartLoading();  // again before the last one has faded
  Run(0.5);
  game->HideLoadingForNow();
  Frames(1);
  EXPECT_TRUE(IsBackHeard());
  Run(1);
  game->ShowLoadingAgain();
  Run(1);
  EXPECT_FALSE(IsBackHeard());
  game->EndLoading();
  Run(0.4);
  EXPECT_TRUE(IsBackHeard());
}

TEST_F(PageTest, AManualPageStaysCoveredUntilItAsks) {
  TestPage::onStart["B"] = [](TestPage& page) { page.SetFadeEffectSkip(true); };
  Open("A");
  Page("A")->StartNextScene("B");
  Run(2);
  const auto* fade = app.scenes.FindFirst<System::Fade>(true);
  EXPECT_EQ(fade->FadeAlpha(), 1);
  EXPECT_TRUE(Page("B")->IsFade());
  Page("B")->StartFadeInEffect();
  Run(0.3);
  EXPECT_EQ(fade->FadeAlpha(), 0);
  EXPECT_FALSE(Page("B")->IsFade());
}

TEST_F(PageTest, AFailingHookStillLetsThePageAppear) {
  TestPage::onStart["A"] = [](TestPage&) { throw std::runtime_error("wet paper"); };
  Open("A");
  EXPECT_EQ(app.scenes.FindFirst<System::Fade>(true)->FadeAlpha(), 0);
  EXPECT_EQ(TakeLog().size(), 1u);
}

TEST_F(PageTest, DataOutlivesThePageUnderItsName) {
  Open("A");
  Page("A")->SaveCacheFile(41);
  Page("A")->SaveCacheFile(std::string("other"), "Key");
  Page("A")->StartNextScene("B");
  Run(1);
  EXPECT_EQ(Page("B")->LoadCacheFile<std::string>("Key"), "other");
  EXPECT_EQ(Page("B")->LoadCacheFile<int>(), 0);
  Page("B")->StartPrevScene();
  Run(1);
  EXPECT_EQ(Page("A")->LoadCacheFile<int>(), 41);
  EXPECT_EQ(Page("A")->LoadCacheFile<std::string>(), "");
  Page("A")->DelCacheFile();
  EXPECT_FALSE(Page("A")->IsCacheFile());
}

}  // namespace
