/*
 * Checks the basic dialog: where its buttons stand, what the back key runs, how the message makes
 * room, which sound a button has and how many taps it takes. Make builds a dialog from a string of
 * letters, and each button adds its letter to told, so one short string shows what has run and in
 * which order. Places reads the row back in the same shorthand, which lets the cases be compared
 * as plain text.
 */
#include "ui/dialogs/simple_dialog.h"

#include "engine/widgets/button.h"
#include "engine/widgets/label.h"
#include "tests/ui/dialogs/dialog_fixture.h"
#include "ui/dialogs/button_row.h"
#include "ui/dialogs/web_view_modal_controller.h"
#include "ui/input/ui_click_snatcher.h"

using namespace Zeph;

namespace {

class SimpleDialogTest : public DialogFixture {
 protected:
  // Each letter is one call, made in the order of the string: P and Q are positive buttons, N and
  // M negative ones, and < turns the row round. The dialog is made but not yet shown.
  SimpleDialog* Make(const std::string& buttons) {
    const auto dialog = Dialogs().CreateBasicDialog("題", "文");
    for (const char kind : buttons) {
      const std::string name(1, kind);
      const Action tell = [this, name] { told += name; };
      if (kind == '<') dialog->SetIsReverseButtons(true);
      if (kind == 'P' || kind == 'Q') dialog->SetPositiveBtn(name, tell);
      if (kind == 'N' || kind == 'M') dialog->SetNegativeBtn(name, tell);
    }
    return dialog.Get();
  }

  /// The three places from left to right; gold ones have a star.
  static std::string Places(const SimpleDialog& dialog) {
    std::string places;
    for (const auto& button : dialog.ButtonList) {
      const bool isShown = button->node->IsSelfActive();
      places += isShown ? button->label->Text() + (button->Style() == "primary" ? "*" : "") : "-";
    }
    return places;
  }

  std::string told;
};

TEST_F(SimpleDialogTest, ButtonsFindTheirPlacesAndTheBackKeyItsWay) {
  // The first positive button is the gold one, and it stands to the right of a negative one unless
  // the row is reversed. The back key runs a lone button or, of two, the first negative one. With
  // two positive buttons or with three of any kind it only dismisses, so "PNQ" tells nothing.
  const struct {
    const char* buttons;
    const char* places;
    const char* back;  // what it runs; nothing: the dialog is dismissed
  } cases[] = {
      {"", "OK*--", ""},    {"P", "-P*-", "P"}, {"N", "-N-", "N"},  {"PN", "N-P*", "N"}, {"NP", "N-P*", "N"},
      {"<PN", "P*-N", "N"}, {"PQ", "-QP*", ""}, {"NM", "NM-", "N"}, {"PNQ", "NQP*", ""}, {"<PNQ", "P*QN", ""},
  };
  for (const auto& each : cases) {
    told.clear();
    SimpleDialog* dialog = Make(each.buttons);
    EXPECT_EQ(Places(*dialog), each.places) << each.buttons;
    Dialogs().Show(dialog);
    Run(0.4);
    PressBack();
    EXPECT_EQ(told, each.back) << each.buttons;
    // Running a button's action doesn't close the dialog by itself, so it is gone just where
    // nothing was told.
    EXPECT_EQ(Dialogs().Current() == nullptr, told.empty()) << each.buttons;
    Dialogs().DismissAll();
    Run(1);  // the page's own back key has rested
  }
  // A fourth button has no place in the row and is answered with one line in the log.
  Make("PNQM");
  EXPECT_EQ(TakeLog().size(), 1u);
}

/// The paper grows with its words; the rectangle is what was asked for.
TEST_F(SimpleDialogTest, TheRowStandsHigherForThreeButtonsAndForTheLink) {
  // In this order: how high the row stands, its height, and the space left free below and above
  // the message.
  const auto measures = [](SimpleDialog& dialog) {
    const Node& row = *dialog.Buttons->node;
    return std::vector<float>{row.AnchoredPosition().y, row.Size().y, dialog.Msg->node->OffsetMin().y,
                              -dialog.Msg->node->OffsetMax().y};
  };
  SimpleDialog* dialog = Make("PN");
  EXPECT_EQ(measures(*dialog), (std::vector<float>{108, 80, 165, 150}));
  // The link lifts the row and the message's lower edge by 20, from 108 to 128 and from 165 to
  // 185; the empty title gives the message 60 more at the top, 150 to 90.
  EXPECT_EQ(measures(*dialog->SetTitle("")->SetSpecificCommercialTransactionButton()),
            (std::vector<float>{128, 80, 185, 90}));
  EXPECT_EQ(measures(*Make("PNQ")), (std::vector<float>{128, 65, 185, 150}));
  EXPECT_EQ(dialog->SetSize(DialogSize::M)->node->Size(), (Vec2{583.2f, 568.8f}));
}

TEST_F(SimpleDialogTest, ItsWordsStandWhereTheyAreAskedTo) {
  const Label& words = *Make("P")->SetMessageAlign({1, 0})->Msg;
  const Box room = words.node->GetRect(), sign = words.CharacterBox(0);
  EXPECT_NEAR(sign.right, room.right, 0.1);
  // With y growing upwards, this says that the sign is nearer to the lower edge than to the upper
  // one.
  EXPECT_LT(sign.bottom - room.bottom, room.top - sign.top);
}

TEST_F(SimpleDialogTest, TheLinkShowsTheLegalNoticeAboveIt) {
  SimpleDialog* dialog = Make("PN")->SetSpecificCommercialTransactionButton();
  Dialogs().Show(dialog);
  Run(0.4);
  Tap(*dialog->btnSpecificCommercialTransaction->node);
  Run(0.6);
  EXPECT_TRUE(dynamic_cast<WebViewModalController*>(Dialogs().Current()));
  PressBack();
  Run(1);
  EXPECT_EQ(Dialogs().Current(), dialog);
}

TEST_F(SimpleDialogTest, ANoSoundsUnlikeAYes) {
  for (const auto& [button, cue] : {std::pair("P", "se_system_tap_decide"), {"N", "se_system_tap_cansel"}}) {
    SimpleDialog* dialog = Make(button);
    Dialogs().Show(dialog);
    Run(0.4);
    // A lone button stands in the middle place, which is index 1.
    Tap(*dialog->ButtonList[1]->node);
    EXPECT_EQ(dialog->ButtonList[1]->node->Get<UIClickSnatcher>()->se, cue);
    Dialogs().DismissAll();
    Run(1);
  }
}

TEST_F(SimpleDialogTest, TakesOneTapUntilItIsWoken) {
  SimpleDialog* dialog = Make("P");
  const Node& button = *dialog->ButtonList[1]->node;
  Dialogs().Show(dialog);
  Run(0.1);
  Tap(button);  // it is still coming
  Run(1);
  // This is the one tap that counts. The next comes 1.5 seconds later and is still refused, so
  // told stays "P".
  Tap(button);
  Run(1.5);
  Tap(button);
  EXPECT_EQ(told, "P");
  // Another dialog that comes above this one and goes again wakes it, and its button takes a tap
  // once more.
  Dialogs().Show(Make(""));
  Run(1);
  Dialogs().Dismiss();
  Run(1);
  Tap(button);
  EXPECT_EQ(told, "PP");
}

}  // namespace
