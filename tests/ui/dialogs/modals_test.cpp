/*
 * Shows the modals on the shared dialog stack and works them as a player would, by taps, the back
 * key and passing time. A test makes its dialog through that dialog's own factory, lets Run pass
 * until it has come in, and then acts on it or on whatever Dialogs().Current() gives. The checks
 * look at the texts and button states that can be seen and at whether and when the callbacks run.
 */
#include "engine/widgets/button.h"
#include "engine/widgets/image.h"
#include "engine/widgets/label.h"
#include "tests/ui/dialogs/dialog_fixture.h"
#include "ui/dialogs/base_use_item_modal.h"
#include "ui/dialogs/common_dialog.h"
#include "ui/dialogs/effect_modal.h"
#include "ui/dialogs/user_play_modal_controller.h"
#include "ui/dialogs/web_view_modal_controller.h"

using namespace Zeph;

namespace {

class ModalsTest : public DialogFixture {
 protected:
  // There must be a current dialog when this is called; one of another type throws std::bad_cast,
  // which fails the test right there.
  template <class T>
  T& Current() {
    return dynamic_cast<T&>(*Dialogs().Current());
  }
};

TEST_F(ModalsTest, TheChooserStaysBetweenOneAndItsLimit) {
  const auto modal = Dialogs().CreateCustomDialog<BaseUseItemModal>("devtools/UseItemModal");
  modal->Initialize(10, 3, 3);
  Dialogs().Show(modal);
  Run(0.4);
  // A minus stands before the count while btnDec can be tapped and a plus after it while btnAdd
  // can, so "-2+ 10→4" means that both ways are open.
  const auto looks = [&] {
    return std::string(modal->btnDec->IsEnabled() ? "-" : "") + modal->txtCount->Text() +
           (modal->btnAdd->IsEnabled() ? "+ " : " ") + modal->msgDown[0]->txtValue->Text();
  };
  const auto value = [](const char* left) { return "10→<color=#ff3f5a>" + std::string(left) + "</color>"; };
  EXPECT_EQ(looks(), "1+ " + value("7"));
  Tap(*modal->btnDec->node);
  Tap(*modal->btnAdd->node);
  EXPECT_EQ(looks(), "-2+ " + value("4"));
  // The second of these taps meets a button that is off: the count goes from 2 to 3 and stays, and
  // 10 - 3 * 3 leaves 1.
  Tap(*modal->btnAdd->node);
  Tap(*modal->btnAdd->node);
  EXPECT_EQ(looks(), "-3 " + value("1"));
  Tap(*modal->btnDec->node);
  EXPECT_EQ(modal->GetExchangeCount(), 2);
  // The limit is the second number and the price of one the third: a limit of 1 switches both
  // buttons off, and 3 - 1 * 3 leaves 0.
  modal->Initialize(3, 1, 3);
  EXPECT_EQ(looks(), "1 3→<color=#ff3f5a>0</color>");
}

/// The player has to do the step: neither the back key nor another dialog's end leads out.
TEST_F(ModalsTest, AHandsOnStepEndsWhenItIsDone) {
  std::string told;
  const auto begin = [&](const char* path) {
    return Ref(UserPlayModalController::CreateModalController(
        path, &app.scenes.Active().Root(), [&](bool isDone) { told += isDone ? "done" : "not"; }));
  };
  const auto controller = begin("devtools/HandsOn");
  Run(0.5);
  PressBack();
  Run(0.5);
  EXPECT_EQ(told, "");
  Tap(*Dialogs().Current()->node->FindBelow("button"));
  EXPECT_EQ(told, "done");
  EXPECT_FALSE(controller);
  Run(0.5);
  EXPECT_FALSE(Dialogs().IsShow());

  // Where there is nothing to do, nobody is held.
  EXPECT_FALSE(begin("devtools/NoSuchThing"));
  // A path that finds nothing counts as done: the callback gets true at once, which adds the
  // second "done", and one line is logged.
  EXPECT_EQ(told, "donedone");
  EXPECT_EQ(TakeLog().size(), 1u);
  Run(0.5);
  EXPECT_FALSE(Dialogs().IsShow());
}

TEST_F(ModalsTest, AHandsOnStepWaitsWhileANoticeIsRead) {
  bool isTold = false;
  UserPlayModalController::CreateModalController("devtools/HandsOn", &app.scenes.Active().Root(),
                                                 [&](bool) { isTold = true; });
  Run(0.5);
  // Kept from here on, because Current() will be the notice once that is shown.
  const Ref button(Dialogs().Current()->node->FindBelow("button"));
  CommonDialog::OkOnly("", "something has failed");
  Frames(2);
  Tap(*button);  // he meant the step, but the notice is coming
  Run(0.5);
  EXPECT_FALSE(isTold);
  Dialogs().Dismiss();
  Run(0.5);
  Tap(*button);
  EXPECT_TRUE(isTold);
  Run(0.5);
  EXPECT_FALSE(Dialogs().IsShow());
}

/// Also one that is only on its way: what it would tell is gone with the page.
TEST_F(ModalsTest, AHandsOnStepEndsWithItsPage) {
  // The page goes before the step has begun to come, on its way, and when it has fully arrived.
  for (const double after : {0.0, 0.1, 0.5}) {
    const Ref page(app.scenes.Active().Root().AddChild("Page"));
    bool isTold = false;
    UserPlayModalController::CreateModalController("devtools/HandsOn", page.Get(), [&](bool) { isTold = true; });
    Run(after);
    // The place is read while the button surely exists; after the page is destroyed the touch goes
    // to bare coordinates.
    const Vec2 button = Dialogs().Current()->node->FindBelow("button")->WorldBounds().Middle();
    page->Destroy();
    Frames(1);
    app.input.PointerDown(0, button);
    app.input.PointerUp(0, button);
    Run(0.5);
    EXPECT_FALSE(isTold) << after;
    EXPECT_FALSE(Dialogs().IsShow()) << after;
  }
}

TEST_F(ModalsTest, AnEffectClosesBeforeItsCallback) {
  bool isClosing = false;
  // The flag turns true only if the dialog has already left the stack at the moment when the
  // callback runs.
  CommonDialog::CreateEffectModal("題", "文", app.sprites.Find("seal"), [&] { isClosing = !Dialogs().Current(); });
  Run(0.4);
  auto& modal = Current<EffectModal>();
  EXPECT_EQ(modal.iconSprite->GetSprite(), app.sprites.Find("seal"));
  modal.setSprite(app.sprites.Find("desk"), app.sprites.Find("seal"));
  EXPECT_EQ(modal.iconSprite->GetSprite(), app.sprites.Find("desk"));
  EXPECT_EQ(modal.iconBgSprite->GetSprite(), app.sprites.Find("seal"));
  Tap(*modal.positiveButton->node);
  EXPECT_TRUE(isClosing);
}

TEST_F(ModalsTest, TheLegalNoticeIsAPageOfOurOwn) {
  CommonDialog::SpecificCommercialTransaction();
  Run(0.4);
  auto& modal = Current<WebViewModalController>();
  EXPECT_EQ(modal.txtTitle->Text(), "特定商取引法/\n資金決済法に基づく表示");
  EXPECT_EQ(modal.trWebViewSize->GetFirstBelow<Label>()->Text(), "販売しているもの");
  EXPECT_LT(modal.node->Size().y, 900);  // as long as its text
  // A later Initialize must not put its own title in place of the notice's.
  modal.Initialize("https://any.example/faq", "二度目");
  EXPECT_NE(modal.txtTitle->Text(), "二度目");
  Tap(*modal.webViewCloseButton->node);
  EXPECT_FALSE(Dialogs().Current());
}

}  // namespace
