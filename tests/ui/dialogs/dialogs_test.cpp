/*
 * Drives the dialogs as a player would: a test shows one, lets game time run until it has opened,
 * taps its nodes or presses back, and then reads what the callbacks wrote down. The waits are part
 * of each check, since a state is often asserted once right after the tap and again when the
 * closing animation has had its time. Local strings and flags collect the calls, so both their
 * order and their number show in one comparison.
 */
#include "engine/pictures/sprite.h"
#include "engine/scene/animator.h"
#include "engine/widgets/button.h"
#include "engine/widgets/image.h"
#include "engine/widgets/label.h"
#include "tests/ui/dialogs/dialog_fixture.h"
#include "ui/dialogs/common_dialog.h"
#include "ui/dialogs/confirmation_dialog.h"
#include "ui/dialogs/dialog_process.h"
#include "ui/dialogs/input_ng_dialog.h"
#include "ui/dialogs/message_dialog.h"

using namespace Zeph;

namespace {

class DialogsTest : public DialogFixture {
 protected:
  // The 0.4 seconds let the opening end, so a test can tap right after this call.
  void Open(const Ref<BaseDialogContent>& dialog) {
    Dialogs().Show(dialog);
    Run(0.4);
  }
  // Needs a dialog on show. The cast is by reference, so a dialog that isn't a SimpleDialog throws
  // instead of giving null.
  SimpleDialog& Current() { return dynamic_cast<SimpleDialog&>(*Dialogs().Current()); }
};

/// Whoever waits for a dialog waits for these events.
TEST_F(DialogsTest, EveryDialogCanComeAndGo) {
  int dialogs = 0;
  // Asks the templates for their names instead of keeping a list, so a new dialog layout is held
  // to the same rule without a change here.
  for (const std::string& layout : app.templates.All()) {
    const bool isPart = layout.ends_with("/clips") || layout.ends_with("/sheet");
    if (!layout.starts_with("dialog/") || isPart) continue;
    const auto made = app.templates.Make(layout);
    const auto* dialog = made->Get<BaseDialogContent>();
    if (!dialog) continue;
    ++dialogs;
    const auto* animator = made->Get<Animator>();
    ASSERT_TRUE(animator) << layout;
    const std::pair<const char*, const char*> ends[] = {{"Open", "OnShow"},     {"Appear", "OnShow"},
                                                        {"Sleep", "OnSleep"},   {"Swoon", "OnSleep"},
                                                        {"Close", "OnDismiss"}, {"Vanish", "OnDismiss"}};
    for (const auto& [state, event] : ends) {
      ASSERT_TRUE(animator->states.contains(state)) << layout << " " << state;
      const Clip& clip = *animator->states.find(state)->second;
      // Exactly one event: with none a waiter would wait for good, with two it would be told
      // twice.
      ASSERT_EQ(clip.events.size(), 1u) << layout << " " << state;
      EXPECT_EQ(clip.events[0].call, event) << layout << " " << state;
    }
  }
  // Without this the test would pass if the loop had found no dialog.
  EXPECT_GE(dialogs, 3);
}

TEST_F(DialogsTest, OneWithoutAnimationsIsThereAtOnce) {
  struct Bare : BaseDialogContent {};
  Bare& bare = Dialogs().GetModalParent()->AddChild("Bare").Add<Bare>();
  const Ref<Bare> dialog(&bare);
  Dialogs().Show(&bare);
  // No frame has run since Show, so the status can't have come from a clip.
  EXPECT_EQ(bare.CurrentStatus, BaseDialogContent::OPEN);
  Frames(1);
  Dialogs().Dismiss();
  // Dismiss destroys the node in the same call, which empties the reference.
  EXPECT_FALSE(dialog);
  EXPECT_EQ(TakeLog().size(), 2u);
}

TEST_F(DialogsTest, FixedButtonsComeWithTheirNames) {
  const auto dialog = MessageDialog::Create("文");
  EXPECT_EQ(dialog->node->Size(), (Vec2{600, 540}));
  std::string told;
  for (const auto& button : {dialog->Negative, dialog->Neutral, dialog->Positive}) {
    EXPECT_FALSE(button->node->IsActive());
  }
  dialog->SetPositiveBtn("はい", [&] { told += "yes"; });
  // The dialog has been made but not shown, so its button must stay deaf.
  Tap(*dialog->Positive->node);
  EXPECT_EQ(told, "");
  Open(dialog);
  Tap(*dialog->Positive->node);
  EXPECT_EQ(told, "yes");
  PressBack();  // the negative one's way, though it isn't shown
  EXPECT_EQ(told, "yes");
  EXPECT_FALSE(Dialogs().Current());
}

TEST_F(DialogsTest, ANameIsShownAsItWasWritten) {
  const auto dialog = Dialogs().CreateCustomDialog<ConfirmationDialog>("Dialog/Tutorial/ConfirmationDialog");
  bool isTold = false;
  dialog->Initialize("<b>A</b>", [&] { isTold = true; });
  EXPECT_EQ(dialog->txtName->Text(), "「<b>A</b>」");
  // Character 0 is the bracket, so 1 and 2 are the "<" and "b" of the name, laid out at the same
  // height like plain letters.
  EXPECT_EQ(dialog->txtName->CharacterBox(1).Height(), dialog->txtName->CharacterBox(2).Height());
  Open(dialog);
  Tap(*dialog->btnPositive->node);
  EXPECT_TRUE(isTold);
  // The positive button leaves this dialog up: half a second later the negative one can still be
  // tapped, and that closes it.
  Run(0.5);
  Tap(*dialog->btnNegative->node);
  EXPECT_FALSE(Dialogs().Current());
}

TEST_F(DialogsTest, AStandardDialogIsClosingWhenTheCallersActionRuns) {
  CommonDialog::OkOnly("一", "文", [] { CommonDialog::OkOnly("二", "文"); });
  Run(0.4);
  Tap(*Current().ButtonList[1]->node);
  EXPECT_EQ(Current().Title->Text(), "二");
  Run(0.5);
  // The second dialog opened while the first was closing, so the first mustn't wait on the stack
  // to come back.
  EXPECT_TRUE(Dialogs().StackDialog().empty());
}

TEST_F(DialogsTest, SomeLeaveItToTheirActionToClose) {
  int told = 0;
  CommonDialog::OutOfTerm([&] { ++told; });
  Run(0.4);
  PressBack();
  EXPECT_EQ(told, 1);
  EXPECT_TRUE(Dialogs().Current());
}

TEST_F(DialogsTest, TooWeakForAStoryEndsAllDialogs) {
  CommonDialog::OkOnly("", "下の一枚");
  Run(0.4);
  bool isTold = false;
  CommonDialog::QuestMaxStaminaOverModal([&] { isTold = true; });
  Run(0.6);
  EXPECT_EQ(Current().node->Size(), (Vec2{600, 360}));
  Tap(*Current().ButtonList[1]->node);
  EXPECT_TRUE(isTold);
  Run(0.5);
  // The dialog opened first has gone too, not just the one on top.
  EXPECT_FALSE(Dialogs().IsShow());
}

TEST_F(DialogsTest, WhoSaysThatHeGoesMayGo) {
  CommonDialog::AppEndOnClickBackKey();
  Run(0.4);
  EXPECT_EQ(Current().Msg->Text(), "アプリを終了しますか？");
  EXPECT_FALSE(app.WantsToQuit());
  Tap(*Current().ButtonList[2]->node);
  EXPECT_TRUE(app.WantsToQuit());
}

TEST_F(DialogsTest, OnlyALargeDownloadAsks) {
  EXPECT_FALSE(CommonDialog::DownloadAlert(1, 102'400'000, {}, {}));
  EXPECT_FALSE(Dialogs().Current());
  // 204,800,000 / 1,024,000 gives the 200 of the text; by that measure the quiet case above is
  // 100.
  EXPECT_TRUE(CommonDialog::DownloadAlert(1, 204'800'000, {}, {}));
  EXPECT_TRUE(Current().Msg->Text().starts_with("これより200Mbの\n"));
  EXPECT_EQ(Current().node->Size(), (Vec2{600, 660}));
}

TEST_F(DialogsTest, AButtonCanHaveAPictureOfItsOwn) {
  const SpriteRef own = app.sprites.Find("dropdown-closed");
  // An empty sprite could equal a button's missing picture and make the faces below meaningless.
  ASSERT_TRUE(own);
  const auto dialog = Dialogs().CreateBasicDialog("題", "文", own, {}, {"やめる", own}, {});
  const auto face = [&](size_t place) {
    const Button& button = *dialog->ButtonList[place];
    return button.label->Text() + (button.image->GetSprite() == own ? " own" : "");
  };
  EXPECT_EQ(face(2) + ", " + face(0), "Yes own, やめる own");
  // A third one moves them: no slot keeps what another button showed there.
  dialog->SetNegativeBtn("あとで");
  EXPECT_EQ(face(2) + ", " + face(1) + ", " + face(0), "Yes own, あとで, やめる own");
  dialog->SetIsReverseButtons(true);
  // Reversing swaps slots 0 and 2, each with its label and picture; the middle one stays.
  EXPECT_EQ(face(2) + ", " + face(1) + ", " + face(0), "やめる own, あとで, Yes own");
}

TEST_F(DialogsTest, AProcessTellsItsEndWhenTheDialogsHaveGone) {
  struct Process : DialogProcess {
    void End(int next) { StartRoutine(Finish(next)); }
  };
  const Ref<Process> process(&app.scenes.Active().Root().AddChild("Process").Add<Process>());
  std::string told;
  // The function types are spelled out because a bare lambda would fit both the int and the bool
  // overload.
  process->SetAction("", std::function<void(int)>([&](int next) { told += std::to_string(next); }));
  process->SetAction("", std::function<void(bool)>([&](bool isGood) { told += isGood ? " good" : " bad"; }));
  Open(Dialogs().CreateBasicDialog("題", "文"));
  process->End(0);
  // Halfway through the closing nothing is told yet; after 0.4 seconds the number comes first,
  // then the bool, and the process is gone.
  Run(0.2);
  EXPECT_EQ(told, "");
  Run(0.2);
  EXPECT_EQ(told, "0 bad");
  EXPECT_FALSE(process);
}

}  // namespace
