#include "menu/player_info_comment_dialog.h"

#include <unicode/uchar.h>
#include <unicode/utf16.h>

#include "core/config/player.h"
#include "core/util_string.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/text/utf.h"
#include "engine/widgets/button.h"
#include "engine/widgets/label.h"
#include "menu/player_name_input.h"
#include "ui/dialogs/dialog_manager.h"
#include "ui/input/input_field_controller.h"
#include "ui/input/ui_click_extension.h"

namespace Zeph {

namespace PlayerInfo {
namespace {

const Kind<PlayerInfoCommentDialog> kind("PlayerInfoCommentDialog");

constexpr const char* PLAYER_NAME_TITLE = "主人公名設定";
constexpr const char* PLAYER_MESSAGE = "最大６文字まで入力できます\n絵文字は設定できません";

/// Signs that a phone paints in colours; the game's letters have none of them.
bool HasEmoji(const std::string& text) {
  constexpr UChar32 colourful = 0xfe0f;  // asks for the painted form of the sign before it
  const std::u16string units = ToUtf16(text);
  for (size_t at = 0; at < units.size();) {
    UChar32 sign = 0;
    U16_NEXT(units.data(), at, units.size(), sign);
    if (sign == colourful || u_hasBinaryProperty(sign, UCHAR_EMOJI_PRESENTATION)) return true;
  }
  return false;
}

}  // namespace

void PlayerInfoCommentDialog::Wire(Wires& w) {
  BaseDialogContent::Wire(w);
  w(titleText, "titleText")(message, "Msg")(positiveButton, "positiveButton")(negativeButton, "negativeButton");
  w(inputController, "inputController");
}

void PlayerInfoCommentDialog::CreateDialog(const std::string& comment, Action btnNegativeCallback,
                                           TextAction btnPositiveCallback) {
  DialogManager* dialogs = DialogManager::Instance();
  const auto dialog = dialogs->CreateCustomDialog<PlayerInfoCommentDialog>(DIALOG_PASS);
  if (!dialog) return Run(btnNegativeCallback);
  dialog->SetTitle();
  dialog->inputController->SetInputText(comment);
  dialog->SetButtonCallbacks(std::move(btnNegativeCallback), std::move(btnPositiveCallback));
  dialogs->Show(dialog);
}

void PlayerInfoCommentDialog::SetTitle() {
  titleText->SetText(PLAYER_NAME_TITLE);
  message->SetText(PLAYER_MESSAGE);
  inputController->SetWordCountLimit(GameConfig::PLAYER_NAME_MAX_WORD_NUM);
}

void PlayerInfoCommentDialog::SetButtonCallbacks(Action negative, TextAction positive) {
  buttonNegativeCallback = std::move(negative);
  buttonPositiveCallback = std::move(positive);
  OnTap(*negativeButton, *this, [this] { Run(buttonNegativeCallback); });
  OnTap(*positiveButton, *this, [this] {
    if (!isTap) Confirm();
  });
}

void PlayerInfoCommentDialog::Confirm() {
  isTap = true;
  DialogManager::Instance()->Dismiss();
  const std::string name = GetComment();
  if (!name.empty() && !HasEmoji(name)) return buttonPositiveCallback(name);
  Profile::TellInputError([negative = buttonNegativeCallback] {
    Run(negative);
    DialogManager::Instance()->Dismiss();
  });
}

std::string PlayerInfoCommentDialog::GetComment() {
  isTap = false;
  return UtilString::Trimmed(inputController->GetInputText());
}

void PlayerInfoCommentDialog::OnClickBackKey() {
  buttonNegativeCallback ? buttonNegativeCallback() : DialogManager::Instance()->Dismiss();
}

}  // namespace PlayerInfo
}  // namespace Zeph
