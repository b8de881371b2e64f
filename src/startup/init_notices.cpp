#include "startup/init_notices.h"

#include "core/game_manager.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/widgets/button.h"
#include "startup/init_splash_canvas_controller.h"
#include "ui/dialogs/common_dialog.h"
#include "ui/dialogs/dialog_manager.h"
#include "ui/dialogs/simple_dialog.h"
#include "ui/input/ui_click_extension.h"

namespace Zeph {
namespace {

const Kind<InitPushCanvasController> pushKind("InitPushCanvasController");
const Kind<InitAnnouncementCanvasController> announcementKind("InitAnnouncementCanvasController");

}  // namespace

void InitPushCanvasController::OnFastStart() { GameManager::Instance()->isInitializeStart = false; }

void InitPushCanvasController::OnStart() {
  DialogManager* dialogs = DialogManager::Instance();
  const Action goOn = [page = Ref<InitPushCanvasController>(*this)] {
    if (page) page->GoOn();
  };
  dialogs->Appear(
      dialogs->CreateBasicDialog("Push通知確認", "プッシュ通知を許可しますか", "はい", goOn, "いいえ", goOn));
}

void InitPushCanvasController::GoOn() {
  DialogManager::Instance()->DismissAll();
  GoTo<InitSplashCanvasController>();
}

void InitPushCanvasController::OnClickBackKey() { CommonDialog::AppEndOnClickBackKey(); }

void InitAnnouncementCanvasController::OnFastStart() { GameManager::Instance()->isInitializeStart = false; }

void InitAnnouncementCanvasController::OnStart() {
  if (auto* button = node->GetFirstBelow<Button>()) {
    OnTap(*button, *this, [this] { Touch(); });
  }
}

void InitAnnouncementCanvasController::OnClickBackKey() { CommonDialog::AppEndOnClickBackKey(); }

}  // namespace Zeph
