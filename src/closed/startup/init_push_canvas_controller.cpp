/*
 * Asks one question in a dialog and then goes on to the splash page. Yes and no run the same
 * action, so the answer makes no difference to the way taken. OnFastStart also clears
 * GameManager's isInitializeStart.
 */
#include "closed/startup/init_push_canvas_controller.h"

#include "core/message_config.h"
#include "engine/scene/template.h"
#include "game/game_manager.h"
#include "startup/init_splash_canvas_controller.h"
#include "ui/dialogs/common_dialog.h"
#include "ui/dialogs/dialog_manager.h"
#include "ui/dialogs/simple_dialog.h"

namespace Zeph {
namespace {

const Kind<InitPushCanvasController> kind("InitPushCanvasController");

}  // namespace

void InitPushCanvasController::OnFastStart() { GameManager::Instance()->isInitializeStart = false; }

void InitPushCanvasController::OnStart() {
  DialogManager* dialogs = DialogManager::Instance();
  const Action goOn = WhileThere(*this, [this] { GoOn(); });
  dialogs->Show(dialogs->CreateBasicDialog(MessageConfig::PUSH_CONFIRMATION_TITLE,
                                           MessageConfig::PUSH_CONFIRMATION_MSG, "はい", goOn, "いいえ", goOn));
}

void InitPushCanvasController::GoOn() {
  // Closes open dialogs first, so none is left over the next page.
  DialogManager::Instance()->DismissAll();
  GoTo<InitSplashCanvasController>();
}

void InitPushCanvasController::OnClickBackKey() { CommonDialog::AppEndOnClickBackKey(); }

}  // namespace Zeph
