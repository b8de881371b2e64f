#include "ui/dialogs/dialog_manager.h"

#include <cmath>
#include <cstdio>
#include <map>
#include <sstream>

#include "engine/pictures/material.h"
#include "engine/platform/view.h"
#include "engine/scene/animator.h"
#include "engine/scene/graphic.h"
#include "engine/widgets/image.h"
#include "engine/widgets/label.h"
#include "tests/ui/dialogs/dialog_fixture.h"
#include "ui/dialogs/common_dialog.h"

using namespace Zeph;

namespace {

/// What is called at a time, and what there is to see right after it; either may be missing.
struct Moment {
  double at;
  const char* call;
  const char* seen = "";
};
struct Journey {
  const char* name;
  std::vector<Moment> moments;
  friend void PrintTo(const Journey& journey, std::ostream* out) { *out << journey.name; }
};

class DialogJourney : public DialogFixture, public testing::WithParamInterface<Journey> {
 protected:
  /// A dialog of this name: the same one until it is gone for good.
  SimpleDialog* Named(const std::string& name) {
    if (name.empty()) return nullptr;
    if (!made.contains(name)) {
      made[name] = Dialogs().CreateBasicDialog(name, "");
      made[name]->node->name = name;
    }
    return made[name].Get();
  }

  void Call(const std::string& call) {
    std::istringstream words(call);
    std::string what, name;
    words >> what >> name;
    SimpleDialog* dialog = Named(name);
    const Action showNext = [dialog] { Dialogs().Show(dialog); };
    if (what == "ask") dialog->SetPositiveBtn("はい")->SetNegativeBtn("いいえ");
    if (what == "show" || what == "ask") Dialogs().Show(dialog);
    if (what == "tell") Dialogs().ShowInTurn(dialog);
    if (what == "appear") Dialogs().Appear(dialog);
    if (what == "guide") Dialogs().Appear(dialog, true);
    if (what == "dismiss") dialog ? Dialogs().Dismiss(dialog) : Dialogs().Dismiss();
    if (what == "dismiss-then-show") Dialogs().Dismiss(false, true, showNext);
    if (what == "dismiss-alone") Dialogs().Dismiss(false, false, {});
    if (what == "dismiss-all") Dialogs().DismissAll();
    if (what == "hide") Dialogs().HideCurrentModal();
    if (what == "pop") Dialogs().PopStackDialog();
    if (what == "destroy") dialog->node->Destroy();
  }

  /// "(A) B 1.0/0.0": A sleeps, B is open, the normal layer is dimmed and the guides' isn't. "~B" is on its way,
  /// "+1" is one more that exists.
  static std::string Seen() {
    std::string seen;
    size_t others = App::Get().scenes.FindAll<BaseDialogContent>(true).size();
    for (const auto& dialog : Dialogs().StackDialog()) {
      seen += "(" + dialog->node->name + ") ";
      --others;
    }
    const BaseDialogContent* current = Dialogs().Current();
    if (current) {
      const bool isOpen = current->CurrentStatus == BaseDialogContent::OPEN;
      const bool isLocked = isOpen && !Input::IsInteractable(*current->node);
      seen += (isOpen ? "" : "~") + current->node->name + (isLocked ? "!" : "");
      --others;
    }
    char light[16];
    std::snprintf(light, sizeof light, " %.1f/%.1f", static_cast<double>(Dialogs().GetCanvasGroup()->Alpha()),
                  static_cast<double>(Dialogs().GetNaviCanvasGroup()->Alpha()));
    seen += (current ? "" : "-") + std::string(light);
    return others > 0 ? seen + " +" + std::to_string(others) : seen;
  }

  std::map<std::string, Ref<SimpleDialog>> made;
};

TEST_P(DialogJourney, IsAsItShouldBe) {
  int frame = 0;
  for (const Moment& moment : GetParam().moments) {
    const int then = static_cast<int>(std::lround(moment.at * 30));
    Frames(then - std::exchange(frame, then));
    Call(moment.call);
    EXPECT_EQ(*moment.seen ? Seen() : "", moment.seen) << "at " << moment.at << " " << moment.call;
  }
}

const Journey journeys[] = {
    {"ADialogOpensWhileTheLightGoes",
     {{0, "show A", "~A 0.0/0.0"}, {0.1, "", "~A 0.3/0.0"}, {0.3, "", "A 1.0/0.0"}}},
    {"OneOpensOverTheOther",
     {{0, "show A"},
      {0.5, "show B"},
      {0.6, "", "~A 1.0/0.0 +1"},
      {1.0, "", "(A) B 1.0/0.0"},
      {1.0, "dismiss", "(A) - 1.0/0.0 +1"},
      {1.5, "", "A 1.0/0.0"},
      {1.5, "dismiss"},
      {2.0, "", "- 0.0/0.0"}}},
    {"AQuestionDuringAShowIsDroppedAndNothingOfItStays",
     {{0, "show A"}, {0.1, "ask B"}, {0.5, "", "A 1.0/0.0 +1"}, {0.5, "dismiss"}, {1.1, "", "- 0.0/0.0"}}},
    {"ANoticeWaitsUntilTheOneBeforeItWasRead",
     {{0, "show A"},
      {0.1, "show B"},
      {0.1, "show C"},
      {1, "", "A 1.0/0.0 +2"},
      {1, "dismiss"},
      {1.5, "", "B 1.0/0.0 +1"},
      {1.5, "dismiss"},
      {2, "", "C 1.0/0.0"}}},
    {"ANoticeWaitsForAQuestionOnlyUntilThatIsThere",
     {{0, "ask A"}, {0.1, "show B"}, {1, "", "(A) B 1.0/0.0"}, {1, "dismiss"}, {1.5, "", "A 1.0/0.0"}}},
    {"ADismissalDuringAShowIsDropped", {{0, "show A"}, {0.1, "dismiss"}, {0.5, "", "A 1.0/0.0"}}},
    {"AnAppearWaitsItsTurn", {{0, "show A"}, {0.1, "appear B"}, {0.9, "", "(A) B 1.0/0.0"}}},
    {"ADismissalAloneLetsTheOthersSleep",
     {{0, "show A"}, {0.5, "show B"}, {1, "dismiss-alone"}, {1.6, "", "(A) - 0.0/0.0"}}},
    {"BackToASleepingOne",
     {{0, "show A"}, {0.5, "show B"}, {1, "show C"}, {1.5, "dismiss A"}, {2, "", "A 1.0/0.0"}}},
    {"AllGoInThreeTenths",
     {{0, "show A"},
      {0.5, "show B"},
      {1, "dismiss-all", "- 1.0/0.0 +2"},
      {1.1, "", "- 0.7/0.0 +2"},
      {1.3, "", "- 0.0/0.0"}}},
    {"AHiddenOneSleepsInTheDark",
     {{0, "show A"},
      {0.5, "hide"},
      {1, "", "(A) - 1.0/0.0"},
      {1, "show B"},
      {1.5, "dismiss"},
      {2, "", "A 1.0/0.0"},
      {2, "hide"},
      {2, "pop"},
      {2.6, "", "- 0.0/0.0"}}},

    // Calls that meet each other.
    {"AllGoWhileOneOpensAndTheNextOneCanCome",
     {{0, "show A"},
      {0.1, "dismiss-all"},
      {0.5, "", "- 0.0/0.0"},
      {0.5, "show B"},
      {1, "", "B 1.0/0.0"},
      {1, "dismiss"},
      {1.6, "", "- 0.0/0.0"}}},
    {"AllGoWhileOneMakesRoomForTheNext",
     {{0, "show A"},
      {0.5, "show B"},
      {0.6, "dismiss-all"},
      {1, "", "- 0.0/0.0"},
      {1, "show C"},
      {1.5, "", "C 1.0/0.0"}}},
    {"AllGoWhileOneWakes",
     {{0, "show A"},
      {0.5, "show B"},
      {1, "dismiss"},
      {1.3, "dismiss-all", "- 1.0/0.0 +1"},
      {1.8, "", "- 0.0/0.0"}}},
    {"WhatWaitedForItsTurnComesWhenAllHaveGone",
     {{0, "show A"},
      {0.1, "tell B"},
      {0.1, "tell C"},
      {0.5, "dismiss-all"},
      {0.7, "", "- 0.3/0.0 +2"},
      {1.2, "", "B 1.0/0.0 +1"},
      {1.2, "dismiss-all"},
      {1.9, "", "C 1.0/0.0"}}},
    {"AlsoWhenTheOpenOneWasMakingRoomForIt",
     {{0, "ask A"}, {0.5, "tell B"}, {0.6, "dismiss-all"}, {0.8, "", "- 0.3/0.0 +1"}, {1.3, "", "B 1.0/0.0"}}},
    {"OneShownWhileAllGoStays",
     {{0, "show A"}, {0.5, "dismiss-all"}, {0.5, "show B", "~B 1.0/0.0 +1"}, {1, "", "B 1.0/0.0"}}},
    {"ASleepingOneDoesNotTakeTheNewerOnesPlace",
     {{0, "show A"},
      {0.5, "show B"},
      {1, "dismiss"},
      {1, "show C"},
      {1.5, "", "(A) C 1.0/0.0"},
      {1.5, "dismiss"},
      {2, "", "A 1.0/0.0"}}},
    {"NorDoesItTakeThePlaceOfOneFromTheCallback",
     {{0, "show A"}, {0.5, "show B"}, {1, "dismiss-then-show C"}, {1.6, "", "(A) C 1.0/0.0"}}},
    {"OneShownWhileTheLightComesBackTakesItFromThere",
     {{0, "show A"},
      {0.5, "dismiss"},
      {0.9, "show B", "~B 0.3/0.0"},
      {1, "", "~B 0.6/0.0"},
      {1.5, "", "B 1.0/0.0"}}},
    {"AGuideWaitsUntilTheDialogSleepsOnItsLayer",
     {{0, "show A"},
      {0.5, "guide G"},
      {0.6, "", "~A 1.0/0.0 +1"},
      {1.1, "", "(A) G 0.0/1.0"},
      {1.1, "dismiss"},
      {1.7, "", "A 1.0/0.0"}}},
    {"AnybodyMayDestroyADialog",
     {{0, "show A"},
      {0.5, "show B"},
      {1, "destroy B"},
      {1.5, "", "A 1.0/0.0"},
      {1.5, "show C"},
      {1.6, "destroy A"},
      {2.1, "", "C 1.0/0.0"},
      {2.1, "destroy C"},
      {2.5, "", "- 0.0/0.0"}}},
};

INSTANTIATE_TEST_SUITE_P(Journeys, DialogJourney, testing::ValuesIn(journeys),
                         [](const auto& journey) { return std::string(journey.param.name); });

// ---------------------------------------------------------------- what the player does

class DialogManagerTest : public DialogFixture {};

TEST_F(DialogManagerTest, ADialogTellsWhenItHasComeSleepsAndIsGone) {
  const auto dialog = Dialogs().CreateBasicDialog("A", "");
  const Object listener;
  std::string told;
  const std::pair<Stream<BaseDialogContent*>, const char*> streams[] = {{dialog->ObservableShow(), "come "},
                                                                        {dialog->ObservableSleep(), "asleep "},
                                                                        {dialog->ObservableDismiss(), "gone "}};
  for (const auto& [stream, event] : streams) {
    stream.Subscribe(listener, [&told, event = event, teller = dialog.Get()](const BaseDialogContent* who) {
      EXPECT_EQ(who, teller);
      told += event;
    });
  }
  const struct {
    std::function<void()> begin;
    const char* end;
  } steps[] = {{[&] { Dialogs().Show(dialog); }, "come "},
               {[] { Dialogs().Show(Dialogs().CreateBasicDialog("B", "")); }, "asleep "},
               {[] { Dialogs().Dismiss(); }, "come "},
               {[] { Dialogs().Dismiss(); }, "gone "}};
  for (const auto& [begin, end] : steps) {
    told.clear();
    begin();
    EXPECT_EQ(told, "") << "it takes its time";
    Run(1);
    EXPECT_EQ(told, end);
  }
}

TEST_F(DialogManagerTest, TheBackKeyReachesTheOpenDialogAlone) {
  std::string told;
  const auto make = [&](const char* name) {
    const auto dialog = Dialogs().CreateBasicDialog(name, "");
    dialog->SetAndroidBackKeyCallBack([&told, name] { told += name; });
    return dialog;
  };
  const auto below = make("a"), above = make("b");
  PressBack();
  Dialogs().Show(below);
  PressBack();
  EXPECT_EQ(told, "");
  Run(0.4);
  PressBack();
  EXPECT_EQ(told, "a");
  Dialogs().Show(above);
  PressBack();
  EXPECT_EQ(told, "a");
  Run(0.6);
  PressBack();
  EXPECT_EQ(told, "ab");
  Dialogs().Dismiss();
  PressBack();
  EXPECT_EQ(told, "ab");
}

TEST_F(DialogManagerTest, APageThatBlocksTheBackKeyBlocksItForItsDialogsToo) {
  Open("A");
  Dialogs().Show(Dialogs().CreateBasicDialog("題", "文"));
  Run(1);
  Page("A")->isStopBackKey = true;
  PressBack();
  EXPECT_TRUE(Dialogs().Current());
  Page("A")->isStopBackKey = false;
  PressBack();
  EXPECT_FALSE(Dialogs().Current());
}

TEST_F(DialogManagerTest, WhoLeavesTakesHisDialogsAlongAndOpensNone) {
  Open("A");
  const auto show = [] { Dialogs().Show(Dialogs().CreateBasicDialog("題", "文")); };
  show();
  Run(1);
  show();
  Run(1);
  Page("A")->StartNextScene("B");
  show();
  Dialogs().Appear(Dialogs().CreateBasicDialog("題", "文"));
  Run(0.1);
  show();
  Run(1);
  EXPECT_EQ(Loaded(), "B");
  EXPECT_FALSE(Page("B")->IsFade()) << "nothing holds it up";
  EXPECT_FALSE(Dialogs().IsShow());
  EXPECT_TRUE(app.scenes.FindAll<BaseDialogContent>(true).empty());
}

TEST_F(DialogManagerTest, WhatConcernsEveryPageWaitsForTheNextAndTheBackKeyClosesIt) {
  Open("A");
  Page("A")->StartNextScene("B");
  Dialogs().ShowInTurn(Dialogs().CreateBasicDialog("題", "文"));
  Run(0.2);
  EXPECT_FALSE(Dialogs().Current());
  Run(1);
  EXPECT_TRUE(Dialogs().Current());
  PressBack();
  Run(1);
  EXPECT_FALSE(Page("B")->IsFade());
}

TEST_F(DialogManagerTest, OneNoticeLeadsToTheTitleAndTheOthersThatWouldDont) {
  Open("A");
  CommonDialog::TitleOnly("題", "一");
  CommonDialog::TitleOnly("題", "二");
  CommonDialog::VersionUpModal();
  CommonDialog::AppEndOnly("題", "三");
  Run(1);
  PressBack();
  Run(2);
  EXPECT_EQ(Loaded(), "Title");
  const auto* left = dynamic_cast<SimpleDialog*>(Dialogs().Current());
  ASSERT_TRUE(left);
  EXPECT_TRUE(left->Msg->Text().starts_with("新しいバージョン"));
  Dialogs().Dismiss();
  Run(1);
  EXPECT_FALSE(Dialogs().IsShow());
}

/// At no moment of its coming and going does a dialog let a second tap through.
TEST_F(DialogManagerTest, TouchesEndAtTheDimmingUntilTheLightIsBack) {
  const auto isPageReached = [&] { return app.input.Hit({0, 500}) == nullptr; };
  EXPECT_TRUE(isPageReached());
  Dialogs().Show(Dialogs().CreateBasicDialog("A", ""));
  EXPECT_FALSE(isPageReached());
  Run(0.4);
  Dialogs().Dismiss();
  Run(0.4);
  EXPECT_FALSE(isPageReached());
  Run(0.2);
  EXPECT_TRUE(isPageReached());
}

/// A page may have the dialogs' layer catch touches until a guide has told its part.
TEST_F(DialogManagerTest, AGuidesEndAndTheEndOfAllFreeTheScreen) {
  const auto isPageReached = [&] { return app.input.Hit({0, 500}) == nullptr; };
  Dialogs().GetCanvasGroup()->blocksTouch = true;
  Frames(1);
  EXPECT_FALSE(isPageReached());
  Dialogs().Appear(Dialogs().CreateBasicDialog("案内", ""), true);
  Run(1);
  Dialogs().Dismiss(true, true, {});
  Run(1);
  EXPECT_TRUE(isPageReached());

  Dialogs().GetCanvasGroup()->blocksTouch = true;
  Dialogs().DismissAll();
  Run(0.4);
  EXPECT_TRUE(isPageReached());
}

// ---------------------------------------------------------------- times

TEST_F(DialogManagerTest, ADismissalTakesItsTimeAlsoWithNothingOpen) {
  Dialogs().DismissAll();
  Run(0.26);
  EXPECT_TRUE(Dialogs().IsDismissingAll());
  Run(0.06);
  EXPECT_FALSE(Dialogs().IsDismissingAll());
}

TEST_F(DialogManagerTest, WhoWaitsForADismissalWaitsForADialogFirst) {
  bool isTold = false;
  Dialogs().Dismissed([&] { isTold = true; });
  Run(1);
  EXPECT_FALSE(isTold);
  Dialogs().Show(Dialogs().CreateBasicDialog("A", ""));
  Run(0.26);
  EXPECT_FALSE(isTold);
  Run(0.1);
  EXPECT_TRUE(isTold);
}

/// Pages wait for both to be over.
TEST_F(DialogManagerTest, SaysThatItShowsAndThatItDismisses) {
  const auto says = [] {
    return std::string(Dialogs().IsShow() ? "shows " : "") +
           (Dialogs().IsNavigationModalDismissed() ? "dismisses" : "");
  };
  EXPECT_EQ(says(), "");
  Dialogs().Show(Dialogs().CreateBasicDialog("A", ""));
  EXPECT_EQ(says(), "shows ");
  Run(0.4);
  Dialogs().Dismiss();
  Run(0.4);
  EXPECT_EQ(says(), "shows dismisses");
  Run(0.2);
  EXPECT_EQ(says(), "");
}

// ---------------------------------------------------------------- sizes and places

TEST_F(DialogManagerTest, TheSizeFollowsFromTheText) {
  const std::string sign = "灯";
  const auto line = [&](int length) {
    std::string text;
    for (int i = 0; i < length; ++i) text += sign;
    return text;
  };
  const struct {
    const char* title;
    std::string message;
    DialogSize size;
  } cases[] = {
      {"題", line(17), DialogSize::SS},
      {"題", line(18), DialogSize::S},
      {"題", "一\n二", DialogSize::S},
      {"題", "一\n", DialogSize::SS},  // an empty line takes its own room away
      {"", "一\n二\n三", DialogSize::SS},
      {"", "一\n二\n三\n四", DialogSize::S},
      {"", line(51), DialogSize::SS},
      {"", line(52), DialogSize::S},
      {"題", "<color=#ff3f5a>" + line(17) + "</color>", DialogSize::SS},
      {"題", "1 < 2", DialogSize::SS},
      {"題", "𠮷𠮷𠮷𠮷𠮷𠮷𠮷𠮷𠮷", DialogSize::S},  // two units each
  };
  for (const auto& each : cases) {
    EXPECT_EQ(DialogManager::GetDialogSize(each.title, each.message), each.size)
        << each.title << ": " << each.message;
  }
}

TEST_F(DialogManagerTest, TheHoleIsCutWhereTheReferenceScreenLies) {
  const auto hole = [] {
    const Image& image = *Dialogs().GetNaviModalParent()->Parent()->GetFirstBelow<Image>(true);
    return image.GetMaterial();
  };
  Dialogs().SetBgAlphaRect(0, {64, 0}, {320, 568});
  EXPECT_EQ(hole()->Get<int>("_UseSquare"), 1);
  EXPECT_EQ(hole()->Get<Vec4>("_BottomLeftUV"), (Vec4{0.1f, 0, 0, 0}));
  EXPECT_EQ(hole()->Get<Vec4>("_TopRightUV"), (Vec4{0.5f, 0.5f, 0, 0}));

  app.view.SetWindow(640, 1420);  // a quarter higher: the reference screen hangs from the top
  Dialogs().SetBgAlphaRect(0, {64, 0}, {320, 568});
  EXPECT_EQ(hole()->Get<Vec4>("_BottomLeftUV"), (Vec4{0.1f, 0.2f, 0, 0}));
  EXPECT_EQ(hole()->Get<Vec4>("_TopRightUV"), (Vec4{0.5f, 0.6f, 0, 0}));
  Dialogs().SetBgAlphaRect(0, {64, 0}, {320, 568}, true);
  EXPECT_EQ(hole()->Get<Vec4>("_TopRightUV"), (Vec4{0.625f, 0.5f, 0, 0}));
  Dialogs().SetBgAlphaEllipse(0, {320, 568}, {0.2f, 0.1f}, 30);
  EXPECT_FLOAT_EQ(hole()->Get<float>("_CenterUVx"), 0.5f);
  EXPECT_FLOAT_EQ(hole()->Get<float>("_CenterUVy"), 0.6f);
  EXPECT_FLOAT_EQ(hole()->Get<float>("_HorizonRadius"), 0.2f);

  Dialogs().ResetBgAlphaRect();
  EXPECT_EQ(hole()->Get<int>("_UseSquare"), 0);
  EXPECT_FLOAT_EQ(hole()->Get<float>("_HorizonRadius"), 0);
}

}  // namespace
