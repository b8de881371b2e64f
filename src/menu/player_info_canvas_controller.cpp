#include "menu/player_info_canvas_controller.h"

#include "data/user_info.h"
#include "engine/app.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/store/json.h"
#include "engine/widgets/button.h"
#include "engine/widgets/label.h"
#include "game/game_manager.h"
#include "menu/player_name_input.h"
#include "ui/dialogs/common_dialog.h"
#include "ui/dialogs/dialog_manager.h"
#include "ui/input/input_field_controller.h"
#include "ui/input/ui_click_extension.h"

namespace Zeph::PlayerInfo {
namespace {

const Kind<PlayerInfoCanvasController> pageKind("PlayerInfoCanvasController");
const Kind<PlayerInfoEndDialog> dialogKind("PlayerInfoEndDialog");

constexpr const char* PLAYER_NAME_DECISION_MESSAGE = "主人公名を変更しました";

}  // namespace

void PlayerInfoCanvasController::OnStart() {
  const bool isTutorial = GameManager::Instance()->userInfo->IsTutorial();
  Node* made = App::Get().templates.Instantiate(isTutorial ? playerInputObjTutorial : playerInputObj, node);
  panel = made ? made->Get<Profile::PlayerNameInput>() : nullptr;
  if (!panel) return;
  panel->Setup(WhileThere(*this, [this] { Comment("s_name", panel->GetComment()); }));
}

void PlayerInfoCanvasController::Comment(const std::string& key, const std::string& comment) {
  comment.empty() ? InputFieldController::CreateNGWordDialog() : CommentApi(key, comment);
}

void PlayerInfoCanvasController::CommentApi(const std::string& key, const std::string& value) {
  GameManager& game = *GameManager::Instance();
  DialogManager::Instance()->Dismiss();
  game.StartLoading();
  ConnectContainer request(COMMENT_API_PASS, Access::LoaderType::NONE);
  request.argParams["user_status"] = {{key, value}};
  request.argParams["s_name"] = value;
  const Ref<PlayerInfoCanvasController> page = *this;
  request.successCallBack = [page](const Answer&) {
    GameManager::Instance()->EndLoading([page] {
      if (page) page->CommentApiSuccessCallback();
    });
  };
  // The field shows what is kept, and the page stays.
  request.errorCallBack2 = [page](const Answer&, const std::any&) {
    if (!page) return false;
    page->panel->Initialize();
    GameManager::Instance()->EndLoading([] { CommonDialog::OkOnly("Error", "名前を書きとめられませんでした"); });
    return true;
  };
  game.AccessRequest(std::move(request));
}

void PlayerInfoCanvasController::CommentApiSuccessCallback() {
  PlayerInfoEndDialog::CreateDialog(PLAYER_NAME_DECISION_MESSAGE, "変更完了",
                                    [] { DialogManager::Instance()->DismissAll(); });
}

// ---------------------------------------------------------------- the notice

void PlayerInfoEndDialog::Wire(Wires& w) {
  BaseDialogContent::Wire(w);
  w(title, "title")(message, "Msg")(buttonOK, "buttonOK");
}

void PlayerInfoEndDialog::CreateDialog(const std::string& text, const std::string& heading, Action action) {
  DialogManager* dialogs = DialogManager::Instance();
  const auto dialog = dialogs->CreateCustomDialog<PlayerInfoEndDialog>("PlayerInfo/PlayerInfoEndDialog");
  if (!dialog) return;
  dialog->buttonCallback = std::move(action);
  dialog->message->SetText(text);
  dialog->title->SetText(heading);
  dialogs->Show(dialog);
}

void PlayerInfoEndDialog::Awake() {
  BaseDialogContent::Awake();
  OnTap(*buttonOK, *this, [this] { DialogManager::Instance()->Dismiss(false, true, buttonCallback); });
}

void PlayerInfoEndDialog::OnClickBackKey() {
  buttonCallback ? buttonCallback() : DialogManager::Instance()->Dismiss();
}

}  // namespace Zeph::PlayerInfo
