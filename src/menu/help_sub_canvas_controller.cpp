/*
 * Lists the articles of the topic in subHelpId, without those of IOS_ACTION_ID, and passes the
 * chosen one on as detailHelpId.
 */
#include "menu/help_sub_canvas_controller.h"

#include <memory>

#include "engine/scene/template.h"
#include "menu/help_detail_canvas_controller.h"

namespace Zeph::HelpScene {
namespace {

const Kind<HelpSubCanvasController> kind("HelpSubCanvasController");

/// Articles for another kind of phone.
constexpr int IOS_ACTION_ID = 2;

}  // namespace

void HelpSubCanvasController::OnLoadComplete() {
  helpController = GetArgs<Args>();
  // The new state has no rows and a subHelpId of 0, so the page opens without entries instead of
  // failing on a null pointer.
  if (!helpController) helpController = std::make_shared<HelpController>();  // opened on its own: an empty topic
  helpController->state = HelpController::State::Sub;
  ChangeTitle(HelpController::GetNavigationName(helpController->subHelpId));
  SetDataList(helpController->subHelpId);
  SetPrevArgs(helpController);
}

void HelpSubCanvasController::SetDataList(int parentId) {
  // Both must hold: the row lies directly below the topic, and its action isn't 2.
  Fill([parentId](const HelpNode& row) { return row.parentId == parentId && row.action != IOS_ACTION_ID; });
}

void HelpSubCanvasController::OnClick(int helpId) {
  helpController->detailHelpId = helpId;
  GoTo<HelpDetailCanvasController>(helpController);
}

}  // namespace Zeph::HelpScene
