#pragma once

#include <array>
#include <string>
#include <vector>

#include "core/message_config.h"
#include "engine/text/layout.h"
#include "ui/dialogs/base_dialog_content.h"
#include "ui/dialogs/button_face.h"
#include "ui/dialogs/simple_dialog_size.h"

namespace engine {
class Button;
class Image;
class Label;
class Node;
}  // namespace engine

namespace Zeph {

class ButtonRow;
class DialogPaper;

/// A title, a message and up to three buttons. All setters return the dialog.
class SimpleDialog : public BaseDialogContent {
 public:
  // The middle of the buttons, and the lower end of the message, measured from the paper's lower edge.
  static constexpr float NORMAL_BUTTON_POS_Y = 108;
  static constexpr float THREE_BUTTONS_POS_Y = 128;
  static constexpr float NORMAL_MES_OFFSET_MIN_Y = 165;
  static constexpr float THREE_BUTTONS_MES_OFFSET_MIN_Y = 185;
  static constexpr float NORMAL_BUTTON_HEIGHT = 80;
  static constexpr float THREE_BUTTONS_HEIGHT = 65;
  static constexpr float NORMAL_BUTTON_SPACE = 16;
  static constexpr float THREE_BUTTONS_SPACE = 10;
  static constexpr int MESSAGE_FONT_SIZE = 28;

  Ref<Label> Title;
  Ref<Label> Msg;
  Ref<ButtonRow> Buttons;
  std::vector<Ref<Button>> ButtonList;  // from left to right
  Ref<Button> btnSpecificCommercialTransaction;

  SimpleDialog* SetTitle(const std::string& title);
  SimpleDialog* SetMessage(const std::string& msg, int fontSize = MESSAGE_FONT_SIZE);
  SimpleDialog* SetMessageAlign(Vec2 align);
  SimpleDialog* SetSize(DialogSize size);
  /// Shows this icon, as "lock", on the seal instead of a letter.
  SimpleDialog* SetSeal(const std::string& icon);

  /// Three buttons at most; one without an action dismisses the dialog. A dialog that gets none has an "OK".
  SimpleDialog* SetPositiveBtn(const ButtonFace& face, Action callback = {}) {
    return Add(true, face, "Yes", callback);
  }
  SimpleDialog* SetNegativeBtn(const ButtonFace& face, Action callback = {}) {
    return Add(false, face, "No", callback);
  }
  SimpleDialog* SetNeutralBtn(const ButtonFace& face, Action callback = {}) {
    return Add(true, face, "Other", callback);
  }
  /// Positive buttons stand left instead of right.
  SimpleDialog* SetIsReverseButtons(bool isReverseButtons);
  /// Shows the link to the legal notice.
  SimpleDialog* SetSpecificCommercialTransactionButton();

  bool IsNotice() const override { return buttonDataList.size() < 2; }
  void OnClick(size_t idx);
  void OnClickBackKey() override;
  void Wire(Wires& w) override;

 protected:
  void Awake() override;

 private:
  static void DismissCurrent();
  struct ButtonData {
    bool isPositive = true;
    std::string text = MessageConfig::BUTTON_OK;
    Action callBack = DismissCurrent;
    SpriteRef sprite{};
  };

  SimpleDialog* Add(bool isPositive, const ButtonFace& face, const char* usualText, const Action& callBack);
  SimpleDialog* Arrange();
  void FillSlots();
  void Fill(size_t slot, const ButtonData& data, const char* style);

  Ref<DialogPaper> paper;
  Ref<Node> sheet;
  Ref<Image> seal;
  Ref<Node> rule;
  std::vector<ButtonData> buttonDataList;
  std::array<Action, 3> CallBackArray;
  bool isReverse = false;
  bool isOpenSpecificCommercialTransactionButton = false;
};

}  // namespace Zeph
