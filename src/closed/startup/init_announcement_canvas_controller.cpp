/*
 * Leads from a tap on the first button below the page's node to the title, while the back key asks
 * about ending the app. OnFastStart also clears GameManager's isInitializeStart.
 */
#include "closed/startup/init_announcement_canvas_controller.h"

#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/widgets/button.h"
#include "game/game_manager.h"
#include "startup/title_canvas_controller.h"
#include "ui/dialogs/common_dialog.h"
#include "ui/input/ui_click_extension.h"

namespace Zeph {
namespace {

const Kind<InitAnnouncementCanvasController> kind("InitAnnouncementCanvasController");

}  // namespace

void InitAnnouncementCanvasController::OnFastStart() { GameManager::Instance()->isInitializeStart = false; }

void InitAnnouncementCanvasController::OnStart() {
  // Without a button below the node no tap is bound, and Touch has to be called from elsewhere.
  if (auto* button = node->GetFirstBelow<Button>()) {
    OnTap(*button, *this, [this] { Touch(); });
  }
}

void InitAnnouncementCanvasController::Touch() { GoTo<TitleCanvasController>(); }

void InitAnnouncementCanvasController::OnClickBackKey() { CommonDialog::AppEndOnClickBackKey(); }

}  // namespace Zeph
