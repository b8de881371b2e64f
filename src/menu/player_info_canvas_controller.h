#pragma once

#include <string>

#include "net/connect_container.h"
#include "ui/dialogs/base_dialog_content.h"
#include "ui/system/base_content_page.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace Zeph {

namespace Profile {
class PlayerNameInput;
}

namespace PlayerInfo {

/// Gives the protagonist another name.
class PlayerInfoCanvasController : public BaseContentPage {
 public:
  static constexpr const char* PAGE = "PlayerInfo";

  static constexpr const char* COMMENT_API_PASS = "user/profile";

  // Layouts of the sheet.
  std::string playerInputObjTutorial = "PlayerInfo/PlayerInputTutorial";
  std::string playerInputObj = "PlayerInfo/PlayerInput";

  void Comment(const std::string& key, const std::string& comment);

 protected:
  void OnStart() override;

 private:
  void CommentApi(const std::string& key, const std::string& value);
  void CommentApiSuccessCallback();

  Ref<Profile::PlayerNameInput> panel;
};

/// Tells the player that the name has been changed.
class PlayerInfoEndDialog : public BaseDialogContent {
 public:
  Ref<Label> title;
  Ref<Label> message;
  Ref<Button> buttonOK;

  static void CreateDialog(const std::string& text, const std::string& heading, Action action);

  void OnClickBackKey() override;
  void Wire(Wires& w) override;

 protected:
  void Awake() override;

 private:
  Action buttonCallback;
};

}  // namespace PlayerInfo
}  // namespace Zeph
