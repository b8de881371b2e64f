/*
 * Collects title, message and buttons through setters that return the dialog, so calls can be
 * chained. Those that end in Arrange lay everything out anew, so title, message and buttons may be
 * set in any order. Arrange first lets FillSlots spread buttonDataList over the slots; Fill writes
 * each button's action into CallBackArray under its slot. A tap reaches OnClick with the slot's
 * number and runs what is stored there, while the back key chooses from buttonDataList directly.
 */
#include "ui/dialogs/simple_dialog.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <utility>

#include "engine/app.h"
#include "engine/base/log.h"
#include "engine/scene/graphic.h"
#include "engine/scene/part_of.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "engine/widgets/image.h"
#include "engine/widgets/label.h"
#include "engine/widgets/look.h"
#include "ui/dialogs/button_row.h"
#include "ui/dialogs/common_dialog.h"
#include "ui/dialogs/dialog_manager.h"
#include "ui/dialogs/dialog_paper.h"
#include "ui/input/ui_click_extension.h"
#include "ui/input/ui_click_snatcher.h"
#include "ui/input/ui_constants.h"

namespace Zeph {
namespace {

const Kind<SimpleDialog> kind("SimpleDialog");

const std::map<DialogSize, Vec2> DialogSizeDict = {{DialogSize::SS, {600, 360}}, {DialogSize::S, {600, 540}},
                                                   {DialogSize::R, {600, 660}},  {DialogSize::L, {600, 760}},
                                                   {DialogSize::XL, {600, 940}}, {DialogSize::M, {583.2f, 568.8f}}};

/// Where the message begins, from the paper's upper end.
constexpr float belowTitle = 150;
// Without a title the message begins 60 higher.
constexpr float withoutTitle = 90;
/// Where the sheet ends below the buttons, and below the link.
constexpr float footMargin = 36;
// Takes the place of the whole calculation from the button row, not just of footMargin.
constexpr float linkFoot = 8;

}  // namespace

void SimpleDialog::Wire(Wires& w) {
  BaseDialogContent::Wire(w);
  w(paper, "paper")(sheet, "sheet")(seal, "seal")(rule, "rule");
  w(Title, "Title")(Msg, "Msg")(Buttons, "Buttons")(ButtonList, "ButtonList");
  w(btnSpecificCommercialTransaction, "btnSpecificCommercialTransaction");
}

void SimpleDialog::Awake() {
  BaseDialogContent::Awake();
  for (size_t i = 0; i < ButtonList.size(); ++i) {
    // Bound once, by slot: the action is looked up at the tap, so buttons can be added or moved
    // later without new bindings.
    UIClickExtension::OnBindClickAsObservable(*ButtonList[i])
        .Where([this] { return CanTap; })
        .ThrottleFirst(UIConstants::TAP_INTERVAL / 1000.0)
        .Subscribe(*this, [this, i] { OnClick(i); });
  }
  BindTap(*btnSpecificCommercialTransaction, CommonDialog::SpecificCommercialTransaction);
  Arrange();
}

// ---------------------------------------------------------------- what it says

SimpleDialog* SimpleDialog::SetTitle(const std::string& title) {
  Title->SetText(title);
  return Arrange();
}

/// Some messages end with an empty line. There it would only be a gap.
SimpleDialog* SimpleDialog::SetMessage(const std::string& msg, int fontSize) {
  // For "Hello" with two line ends the last other sign is at 4, so 5 signs stay. When there is
  // none, npos + 1 wraps to 0 and the text becomes empty.
  Msg->SetText(msg.substr(0, msg.find_last_not_of('\n') + 1));
  Msg->SetFontSize(static_cast<float>(fontSize));
  return Arrange();
}

SimpleDialog* SimpleDialog::SetMessageAlign(Vec2 align) {
  TextFit fit = Msg->Fit();
  fit.align = align;
  Msg->SetFit(fit);
  return this;
}

SimpleDialog* SimpleDialog::SetSize(DialogSize next) {
  node->SetSize(DialogSizeDict.at(next));
  return this;
}

SimpleDialog* SimpleDialog::SetSeal(const std::string& icon) {
  seal->SetSprite(App::Get().sprites.Find("icon-" + icon + "-light"));
  return this;
}

SimpleDialog* SimpleDialog::SetIsReverseButtons(bool isReverseButtons) {
  isReverse = isReverseButtons;
  return Arrange();
}

SimpleDialog* SimpleDialog::SetSpecificCommercialTransactionButton() {
  isOpenSpecificCommercialTransactionButton = true;
  return Arrange();
}

SimpleDialog* SimpleDialog::Add(bool isPositive, const ButtonFace& face, const char* usualText,
                                const Action& callBack) {
  // Only a missing text is replaced; one that is set but empty stays empty.
  const std::string text = face.text.value_or(usualText);
  if (buttonDataList.size() < CallBackArray.size()) {
    // A button without an action gets DismissCurrent, so that its slot has something to run.
    buttonDataList.push_back({isPositive, text, callBack ? callBack : DismissCurrent, face.sprite});
  } else {
    LogError("A dialog has no room for a fourth button, \"" + text + "\"");
  }
  return Arrange();
}

// ---------------------------------------------------------------- what the player does

/// It takes no second tap; the manager lifts that when it wakes the dialog from its sleep.
void SimpleDialog::OnClick(size_t idx) {
  node->GetOrAdd<Group>().isInteractable = false;
  const Action action = CallBackArray.at(idx);  // it may change the buttons
  action();
}

void SimpleDialog::DismissCurrent() { DialogManager::Instance()->Dismiss(); }

/// The way back is the negative button, or the only one.
void SimpleDialog::OnClickBackKey() {
  if (androidBackKeyCallBack) return androidBackKeyCallBack();
  const auto all = buttonDataList;  // what runs may change them
  const auto negative =
      std::find_if(all.begin(), all.end(), [](const ButtonData& data) { return !data.isPositive; });
  // With one or two buttons the first negative one runs. Three buttons, two positive ones or none
  // at all just dismiss the dialog.
  if (negative != all.end() && all.size() < 3) return negative->callBack();
  all.size() == 1 ? all.front().callBack() : DismissCurrent();
}

// ---------------------------------------------------------------- where it stands

SimpleDialog* SimpleDialog::Arrange() {
  FillSlots();
  const bool isThree = buttonDataList.size() == 3;
  const bool hasLink = isOpenSpecificCommercialTransactionButton;
  // With the link the row moves to the place for three buttons, but keeps the normal height and
  // spacing when there are fewer.
  const float row = isThree || hasLink ? THREE_BUTTONS_POS_Y : NORMAL_BUTTON_POS_Y;
  const float height = isThree ? THREE_BUTTONS_HEIGHT : NORMAL_BUTTON_HEIGHT;
  Buttons->node->SetAnchoredPosition({0, row});
  Buttons->node->SetSize({Buttons->node->Size().x, height});
  Buttons->space = isThree ? THREE_BUTTONS_SPACE : NORMAL_BUTTON_SPACE;
  Buttons->Arrange();
  btnSpecificCommercialTransaction->node->SetActive(hasLink);

  const bool hasTitle = !Title->Text().empty();
  const float side = Msg->node->OffsetMin().x;
  Msg->node->SetOffsets({side, isThree || hasLink ? THREE_BUTTONS_MES_OFFSET_MIN_Y : NORMAL_MES_OFFSET_MIN_Y},
                        {-side, hasTitle ? -belowTitle : -withoutTitle});
  // The rule divides title and message, so it needs both.
  rule->SetActive(hasTitle && !Msg->Text().empty());
  paper->Fit();
  // A row at 100 with a height of 81 would give 100 - 41 - 36 = 23: the half height, 40.5, is
  // rounded up.
  const float foot = hasLink ? linkFoot : row - std::ceil(height / 2) - footMargin;
  sheet->SetOffsets({sheet->OffsetMin().x, foot}, sheet->OffsetMax());
  return this;
}

/// Positive ones from the right, negative ones from the left; one alone stands in the middle. Only the first
/// positive one is gold: it marks what matters next.
void SimpleDialog::FillSlots() {
  // Slots that this round doesn't fill stay hidden, even if an earlier one used them.
  for (const auto& slot : ButtonList) slot->node->SetActive(false);
  const auto& all = buttonDataList;
  if (all.empty()) return Fill(0, ButtonData(), "primary");
  const auto gold = std::find_if(all.begin(), all.end(), [](const ButtonData& data) { return data.isPositive; });
  size_t left = 0, right = ButtonList.size() - 1;
  for (auto data = all.begin(); data != all.end(); ++data) {
    // In three slots a positive and then a negative button go to 2 and 0, and the middle stays
    // empty; a negative and two positive ones go to 0, 2 and 1. isReverse swaps the sides, but not
    // the styles.
    const bool isFromRight = data->isPositive != isReverse;
    Fill(all.size() == 1 ? 1 : isFromRight ? right-- : left++, *data, data == gold ? "primary" : "quiet");
  }
}

void SimpleDialog::Fill(size_t slot, const ButtonData& data, const char* style) {
  Button& button = *ButtonList.at(slot);
  button.SetStyle(style);
  button.SetSprite(data.sprite ? data.sprite : Look("button", style).Picture("sheet"));
  button.SetText(data.text);
  button.node->SetActive(true);
  // The sound goes by the kind of button, not by its style: a second positive one is quiet but
  // still gets the decide cue.
  PartOf<UIClickSnatcher>(*button.node)
      .SetCueName(data.isPositive ? "se_system_tap_decide" : "se_system_tap_cansel");
  CallBackArray[slot] = data.callBack;
}

}  // namespace Zeph
