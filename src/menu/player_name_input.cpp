#include "menu/player_name_input.h"

#include "core/message_config.h"
#include "core/util_random.h"
#include "core/util_string.h"
#include "data/master_data_pack.h"
#include "data/user_data_pack.h"
#include "data/user_info.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "engine/widgets/image.h"
#include "engine/widgets/label.h"
#include "game/game_manager.h"
#include "menu/player_info_comment_dialog.h"
#include "ui/dialogs/confirmation_dialog.h"
#include "ui/dialogs/dialog_manager.h"
#include "ui/dialogs/simple_dialog.h"
#include "ui/input/ui_click_extension.h"
#include "ui/system/page_bg_loader.h"

namespace Zeph::Profile {
namespace {

const Kind<PlayerNameInput> kind("PlayerNameInput");

constexpr const char* tutorialBgName = "tutorial_bg_002";
constexpr const char* bgName = "profile_bg_001";

}  // namespace

void PlayerNameInput::Wire(Wires& w) {
  w(txtName, "txtName")(btnDecision, "btnDecision")(btnRandom, "btnRandom")(btnName, "btnName")(bgImage, "bgImage");
}

/// Its surroundings are asked for at once, so that the page appears with them.
void PlayerNameInput::Awake() {
  txtName->SetPlain(true);
  Initialize();
  const bool isTutorial = GameManager::Instance()->userInfo->IsTutorial();
  PageBGLoader::BGRequest(isTutorial ? tutorialBgName : bgName, bgImage.Get(), false);
  isInput = true;
  OnTap(*btnName, *this, [this] {
    if (isInput) SetNameText();
  });
}

void PlayerNameInput::Initialize() {
  const GameManager& game = *GameManager::Instance();
  nameList = game.master->m_tutorial_user_name;
  const auto status = game.userInfo->UserStatus();
  txtName->SetText(game.userInfo->IsTutorial() || !status ? DEFAULT_NAME : status->s_name);
}

std::string PlayerNameInput::GetComment() const { return UtilString::Trimmed(txtName->Text()); }

void PlayerNameInput::Setup(Action callback) {
  OnTap(*btnDecision, *this, [this, callback] {
    if (blockFlag) Decide(callback);
  });
  OnTap(*btnRandom, *this, [this] {
    if (blockFlag) ChooseRandom();
  });
}

void PlayerNameInput::ChooseRandom() {
  const auto others = nameList.Where([&](const auto& row) { return row.name != txtName->Text(); });
  if (others.empty()) return;
  txtName->SetText(UtilRandom::OneOf(others).name);
}

void PlayerNameInput::Decide(const Action& callback) {
  blockFlag = false;
  const Action close = [panel = Ref<PlayerNameInput>(*this)] {
    if (panel) panel->blockFlag = true;
    DialogManager::Instance()->Dismiss();
  };
  const std::string name = GetComment();
  if (name.empty()) return TellInputError(close);
  DialogManager* dialogs = DialogManager::Instance();
  const auto question = dialogs->CreateCustomDialog<ConfirmationDialog>("Dialog/Tutorial/ConfirmationDialog");
  if (!question) return close();
  question->Initialize(
      name,
      [callback, panel = Ref<PlayerNameInput>(*this)] {
        Run(callback);
        if (panel) panel->blockFlag = true;
      },
      close);
  question->SetAndroidBackKeyCallBack(close);
  dialogs->Show(question);
}

void PlayerNameInput::SetNameText() {
  isInput = false;
  const auto leave = [panel = Ref<PlayerNameInput>(*this)] {
    if (panel) panel->isInput = true;
    DialogManager::Instance()->DismissAll();
  };
  PlayerInfo::PlayerInfoCommentDialog::CreateDialog(txtName->Text(), leave,
                                                    [leave, field = txtName](const std::string& name) {
                                                      if (field) field->SetText(name);
                                                      leave();
                                                    });
}

void TellInputError(const Action& close) {
  DialogManager* dialogs = DialogManager::Instance();
  const auto notice = dialogs->CreateBasicDialog(
      MessageConfig::INPUT_ERROR_TITLE, MessageConfig::INPUT_ERROR_MESSAGE, MessageConfig::BUTTON_OK, close);
  notice->SetAndroidBackKeyCallBack(close);
  dialogs->Show(notice);
}

}  // namespace Zeph::Profile
