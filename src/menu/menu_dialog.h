#pragma once

#include <string>

#include "ui/dialogs/base_dialog_content.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace Zeph::MenuScene {

/// A question with a way back and a way on; its words stand in its layout.
class MenuDialog : public BaseDialogContent {
 public:
  Ref<Button> buttonPrev;
  Ref<Button> buttonNext;
  Ref<Label> message;

  // A button without an action does nothing.
  void SetButtonPrevCallback(Action callback) { buttonPrevCallBack = std::move(callback); }
  void SetButtonNextCallback(Action callback) { buttonNextCallback = std::move(callback); }
  void SetMessage(const std::string& text);

  void OnClickBackKey() override { Run(buttonPrevCallBack); }
  void Wire(Wires& w) override;

 protected:
  void Awake() override;

 private:
  Action buttonPrevCallBack;
  Action buttonNextCallback;
};

}  // namespace Zeph::MenuScene
