#pragma once

#include <functional>
#include <string>

#include "ui/dialogs/base_dialog_content.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace Zeph {

class InputFieldController;

namespace PlayerInfo {

/// The dialog in which the name is typed.
class PlayerInfoCommentDialog : public BaseDialogContent {
 public:
  static constexpr const char* DIALOG_PASS = "PlayerInfo/PlayerInfoCommentDialog";
  using TextAction = std::function<void(const std::string&)>;

  Ref<Label> titleText;
  Ref<Label> message;
  Ref<Button> positiveButton;
  Ref<Button> negativeButton;
  Ref<InputFieldController> inputController;

  static void CreateDialog(const std::string& comment, Action btnNegativeCallback, TextAction btnPositiveCallback);

  void OnClickBackKey() override;
  void Wire(Wires& w) override;

 private:
  void SetTitle();
  void SetButtonCallbacks(Action negative, TextAction positive);
  void Confirm();
  std::string GetComment();

  Action buttonNegativeCallback;
  TextAction buttonPositiveCallback;
  bool isTap = false;
};

}  // namespace PlayerInfo
}  // namespace Zeph
