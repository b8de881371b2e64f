/*
 * Follows a content page through its life inside the running game: it loads under a cover, gets
 * the frame it wants, hears the back key, and hands on arguments and saved data. Pages come from
 * TestPage, whose onStart hooks are set before the page opens, or from small classes registered
 * through AddPage. Cover, dialogs, header, footer and title belong to the app and outlive a page,
 * so much of this checks that one page's state doesn't show on the next. Time moves only by Run,
 * Frames or Await, and the pauses between steps are part of what is tested.
 */
#include "ui/system/base_content_page.h"

#include "engine/platform/view.h"
#include "engine/scene/input.h"
#include "engine/widgets/button.h"
#include "engine/widgets/image.h"
#include "engine/widgets/particles.h"
#include "game/game_manager.h"
#include "net/net_work_controller.h"
#include "tests/support/running_game.h"
#include "ui/dialogs/common_dialog.h"
#include "ui/system/chrome_adapter.h"
#include "ui/system/footer.h"
#include "ui/system/header.h"
#include "ui/system/page_bg_loader.h"
#include "ui/system/page_fade.h"
#include "ui/system/title.h"

using namespace Zeph;

namespace {

class PageTest : public RunningGame {
 protected:
  // Has to be called before the page is opened. The maker answers to just this one name and puts T
  // on the top node.
  template <class T>
  void AddPage(const std::string& page) {
    app.scenes.AddMaker({[page](const std::string& name) { return name == page; },
                         [](const std::string& name) {
                           auto top = std::make_unique<Node>(name);
                           top->Add<T>();
                           return top;
                         }});
  }
  // Presses the key once and gives it one frame. Being heard twice counts as a failure too.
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
  // Now 0.6 seconds since the press that was heard, but 0.3 since the refused one: a refused press
  // doesn't begin the wait again.
  Run(0.3);
  EXPECT_TRUE(IsBackHeard());
  // More than the half second, so that a refusal below is due to the dialog and not to the wait.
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
  // The callback has run before EndLoading returns; no frame has passed.
  EXPECT_EQ(ends, 1);
  game->StartLoading();  // again before the last one has faded
  Run(0.5);
  // The overlay can be hidden without ending the loading. The page hears the key meanwhile, and no
  // longer once the overlay is shown again.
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
  // Set while the page starts, which is early enough to keep the cover from lifting by itself.
  TestPage::onStart["B"] = [](TestPage& page) { page.SetFadeEffectSkip(true); };
  Open("A");
  Page("A")->StartNextScene("B");
  // Far longer than a fade takes, so the cover is held and not merely slow.
  Run(2);
  const auto* fade = app.scenes.FindFirst<System::PageFade>(true);
  EXPECT_EQ(fade->FadeAlpha(), 1);
  EXPECT_TRUE(Page("B")->IsFade());
  Page("B")->StartFadeInEffect();
  Run(0.3);
  EXPECT_EQ(fade->FadeAlpha(), 0);
  EXPECT_FALSE(Page("B")->IsFade());
}

TEST_F(PageTest, ItsPicturesComeFirstUnlessTheyTakeTooLong) {
  bool hasCome = false;
  TestPage::onStart["B"] = [&](TestPage&) {
    // Asked for during the start, so the page has a picture outstanding when it would otherwise
    // uncover.
    PageBGLoader::BGRequest("home_bg_001", [&](const auto& picture) { hasCome = picture != nullptr; });
  };
  Open("A");
  const auto* fade = app.scenes.FindFirst<System::PageFade>(true);
  for (const bool isStuck : {false, true}) {
    SCOPED_TRACE(isStuck);
    hasCome = false;
    // Holding back network access makes the picture late in the second round.
    NetWorkController::Instance()->AccessPause(isStuck);
    Page("A")->StartNextScene("B");
    Await([this] { return Page("B") && Page("B")->IsStarted(); });
    // Measured from the end of the start, so loading the page doesn't count. The loop after it
    // gives up at 5 seconds, and a cover that stays for good fails the check instead of hanging
    // the test.
    const double begun = app.GameTime();
    while (fade->FadeAlpha() == 1 && app.GameTime() < begun + 5) Frames(1);
    EXPECT_EQ(hasCome, !isStuck);
    // A picture that comes is waited for with no noticeable delay; one that doesn't holds the page
    // for 2 seconds and no longer.
    EXPECT_NEAR(app.GameTime() - begun, isStuck ? 2 : 0, 0.1);
    Run(1);
    Page("B")->StartNextScene("A");
    Run(1);
  }
}

TEST_F(PageTest, APageThatCoversItselfKeepsItsDialogs) {
  Open("A");
  CommonDialog::OkOnly("題", "本文", {});
  Run(1);
  // Covering a page is not leaving it: the dialog survives this and closes when the next scene is
  // started.
  Page("A")->StartFadeEffect();
  Run(1);
  EXPECT_TRUE(Page("A")->IsFade());
  EXPECT_TRUE(DialogManager::Instance()->IsShow());
  Page("A")->StartFadeInEffect();
  Run(1);
  Page("A")->StartNextScene("B");
  Run(1);
  EXPECT_FALSE(DialogManager::Instance()->IsShow());
}

TEST_F(PageTest, TheTitleBoardSlidesAtTheTop) {
  Open("A");
  Page("A")->SetTitleVisible(true);
  auto* chrome = app.scenes.FindFirst<System::ChromeAdapter>(true);
  const Node& board = *app.scenes.FindFirst<System::Title>(true)->titleBoard;
  const float top = app.view.Bounds().top;
  const auto closing = chrome->CloseTitle();
  Run(0.5);
  // Closed means just out of sight: the lower edge of the board lies on the upper edge of the
  // view. Shown, its upper edge lies there.
  EXPECT_FLOAT_EQ(board.WorldBounds().bottom, top);
  const auto showing = chrome->ShowTitle();
  Run(0.5);
  EXPECT_FLOAT_EQ(board.WorldBounds().top, top);
}

TEST_F(PageTest, ATouchIsSeenUnlessThePageHasSwitchedThatOff) {
  struct QuietPage : BaseContentPage {
    QuietPage() { option.visibleTouchEffect = false; }
  };
  AddPage<QuietPage>("Quiet");
  Open("A");
  // The quiet page comes first, so the second round also shows that its setting doesn't stick to
  // the page after it.
  for (const char* page : {"Quiet", "A"}) {
    Page(Loaded())->StartNextScene(page);
    Run(1);
    // Other particles may be about, so just a growth in number counts as an effect of the touch.
    const size_t before = app.scenes.FindAll<engine::ParticleSystem>().size();
    app.input.PointerDown(0, {50, 60});
    Frames(1);
    const auto seen = app.scenes.FindAll<engine::ParticleSystem>();
    EXPECT_EQ(seen.size() > before, page == std::string("A")) << page;
    if (seen.size() > before) {
      // The newest system is the last one found, and it has to sit where the finger is.
      EXPECT_EQ(seen.back()->node->WorldBounds().Middle(), engine::Vec2(50, 60));
    }
    // Lets go and gives the effect time to pass, so that the next round begins with a clean touch.
    app.input.PointerUp(0, {50, 60});
    Run(2);
  }
}

TEST_F(PageTest, HasOfTheFrameWhatItWants) {
  struct FramedPage : BaseContentPage {
    FramedPage() {
      option.visibleHeader = option.visibleFooter = option.visibleTitle = option.visiblePrevBtn = true;
    }
  };
  AddPage<FramedPage>("Framed");
  Open("A");
  const auto& title = *app.scenes.FindFirst<System::Title>(true);
  const auto& chrome = *app.scenes.FindFirst<System::ChromeAdapter>(true);
  // The order fixes what each letter below stands for: header, footer, title board, back button.
  const Node* parts[] = {chrome.GetHeader()->content.Get(), chrome.GetFooter()->content.Get(),
                         title.titleBoard.Get(), title.btn->node};
  // Page A comes second and asks for none of them, so they have to go away again.
  for (const auto& [page, wanted] : {std::pair("Framed", "xxxx"), {"A", "----"}}) {
    Page(Loaded())->StartNextScene(page);
    Run(1);
    std::string seen;
    for (const Node* part : parts) seen += part->IsSelfActive() ? 'x' : '-';
    EXPECT_EQ(seen, wanted);
  }
}

TEST_F(PageTest, NeverAppearsInTheLastPagesFrame) {
  struct EagerPage : BaseContentPage {
    // With the manual fade the page uncovers itself, and it does so in OnLoadComplete, before the
    // closing dialog has gone.
    EagerPage() { option.isManualFade = true; }
    void OnLoadComplete() override { StartFadeInEffect(); }
  };
  AddPage<EagerPage>("Eager");
  Open("A");
  Page("A")->SetFooterVisible(true);
  Page("A")->SetTitleVisible(true);
  CommonDialog::OkOnly("題", "本文", {});
  Run(1);
  Page("A")->StartNextScene("Eager");
  const auto& cover = *app.scenes.FindFirst<System::PageFade>(true);
  // Stops at the first frame in which anything can be seen. The frame of page A has to be gone by
  // then, not soon after.
  Await([&] { return Page("Eager") && cover.FadeAlpha() < 1; });
  // Shows that the moment is early enough: had the dialog finished closing, the two checks below
  // would prove little.
  EXPECT_TRUE(DialogManager::Instance()->IsShow()) << "it still closes";
  EXPECT_FALSE(app.scenes.FindFirst<System::Footer>(true)->visible.Get());
  EXPECT_FALSE(app.scenes.FindFirst<System::Title>(true)->titleVisible.Get());
}

TEST_F(PageTest, OnlyTheTabWhereOneStandsIsMarked) {
  Open("A");
  auto& footer = *app.scenes.FindFirst<System::Footer>(true);
  // One letter for each tab. Moving from the first to the last also checks that the old mark is
  // taken away.
  for (const auto& [place, marked] :
       {std::pair(System::FooterTab::HOME, "x----"), {System::FooterTab::MENU, "----x"}}) {
    footer.ShowPlace(place);
    Run(0.3);
    std::string seen;
    for (const auto& tab : footer.btns) seen += tab.btn->node->FindBelow("mark")->IsSelfActive() ? 'x' : '-';
    EXPECT_EQ(seen, marked);
  }
}

/// Fails in one of its hooks, as one does whose layout lacks a node.
struct FaultyPage : BaseContentPage {
  FaultyPage() {
    option.visibleFooter = option.visibleTitle = true;
    // In this case the page would have to uncover itself but fails in OnStart, so the cover has to
    // be lifted for it.
    option.isManualFade = fault == "OnStart";
  }
  static void Reach(const std::string& hook) {
    // Going through an empty Ref is the failure. The test expects it to end in one line of the
    // log, with the game running on.
    if (hook == fault) Ref<Node>()->SetActive(true);
  }
  // The comma lets the hook fail before there is a value to return.
  std::string GetPageTitle() const override { return Reach("GetPageTitle"), "題"; }
  std::string GetBGName() const override { return Reach("GetBGName"), ""; }
  void OnReceiveArgs(std::any) override { Reach("OnReceiveArgs"); }
  void OnReceiveCamera(Camera*) override { Reach("OnReceiveCamera"); }
  void OnAwake() override {
    // Made before the hook may fail, so the page has its picture node even when OnAwake is the
    // faulty one.
    bgImage = node->AddChild().Add<RawImage>();
    Reach("OnAwake");
  }
  void OnFastStart() override { Reach("OnFastStart"); }
  void OnLoadComplete() override { Reach("OnLoadComplete"); }
  void OnStart() override { Reach("OnStart"); }
  void OnFadeStart() override { Reach("OnFadeStart"); }
  void OnFadeComplete() override { Reach("OnFadeComplete"); }
  void DestroyPage() override { Reach("DestroyPage"); }
  // Static, because the page is made by the scene loader and reads this in its constructor; it has
  // to be set before the page is started.
  static inline std::string fault;
};

TEST_F(PageTest, WhateverFailsThePageComesInItsFrameAndOneCanLeaveIt) {
  AddPage<FaultyPage>("Faulty");
  Open("A");
  for (const char* hook :
       {"GetPageTitle", "GetBGName", "OnReceiveArgs", "OnReceiveCamera", "OnAwake", "OnFastStart", "OnLoadComplete",
        "OnStart", "OnFadeStart", "OnFadeComplete", "DestroyPage"}) {
    SCOPED_TRACE(hook);
    FaultyPage::fault = hook;
    Page("A")->StartNextScene("Faulty");
    Run(1.5);
    EXPECT_EQ(app.scenes.FindFirst<System::PageFade>(true)->FadeAlpha(), 0);
    EXPECT_TRUE(app.scenes.FindFirst<System::Footer>(true)->visible.Get());
    EXPECT_TRUE(app.scenes.FindFirst<System::Title>(true)->titleVisible.Get());
    // Leaving by the key is part of the check: DestroyPage gets its turn only now, which is why
    // the log is counted after the return to A.
    app.input.BackKey();
    Run(1);
    ASSERT_EQ(Loaded(), "A");
    // Exactly one line: the chosen hook was reached, and its failure was told once and brought no
    // others with it.
    EXPECT_EQ(TakeLog().size(), 1u);
  }
}

TEST_F(PageTest, UnderTheWaitingOverlayNoPageHearsTheBackKey) {
  Open("A");
  Page("A")->AddSubPage("B");
  Run(1);
  std::string heard;
  // Both pages write their name into one string, so it shows who heard the key and in what order.
  for (const char* name : {"A", "B"}) Page(name)->onPrevClick = [&heard, name] { heard += name; };
  GameManager::Instance()->StartLoading();
  Run(0.5);
  app.input.BackKey();
  Frames(1);
  EXPECT_EQ(heard, "");
  GameManager::Instance()->EndLoading();
  Run(0.5);
  app.input.BackKey();
  Frames(1);
  // Without the overlay the page and its sub page both hear the same press, the page first.
  EXPECT_EQ(heard, "AB");
}

TEST_F(PageTest, ArgumentsOfAnotherKindAreToldInTheLog) {
  Open("A");
  Page("A")->StartNextScene("B", 5);
  Run(1);
  EXPECT_EQ(Page("B")->GetArgs<int>(), 5);
  // FindArgs just asks and stays silent about a wrong type. GetArgs gives a zero value and writes
  // the line that is checked below.
  EXPECT_FALSE(Page("B")->FindArgs<uint64_t>());
  EXPECT_TRUE(TakeLog().empty());
  EXPECT_EQ(Page("B")->GetArgs<uint64_t>(), 0u);
  EXPECT_EQ(TakeLog(), std::vector<std::string>{"B wants a unsigned long, and was given a int"});
  Page("B")->StartNextScene("C");
  Run(1);
  // No arguments were passed this time, and the 5 that B was given doesn't reach C.
  EXPECT_EQ(Page("C")->GetArgs<int>(), 0);
}

TEST_F(PageTest, DataOutlivesThePageUnderItsName) {
  Open("A");
  // Without a key the data belongs to the page that saves it. With a key, as in the next line,
  // another page can load it.
  Page("A")->SaveCacheFile(41);
  Page("A")->SaveCacheFile(std::string("other"), "Key");
  Page("A")->StartNextScene("B");
  Run(1);
  EXPECT_EQ(Page("B")->LoadCacheFile<std::string>("Key"), "other");
  // B has saved nothing of its own, so it gets a zero and not the 41 of page A.
  EXPECT_EQ(Page("B")->LoadCacheFile<int>(), 0);
  Page("B")->StartPrevScene();
  Run(1);
  EXPECT_EQ(Page("A")->LoadCacheFile<int>(), 41);
  // The entry exists but holds an int; asking for a string gives an empty one instead of failing.
  EXPECT_EQ(Page("A")->LoadCacheFile<std::string>(), "");
  Page("A")->DelCacheFile();
  EXPECT_FALSE(Page("A")->IsCacheFile());
}

}  // namespace
