/*
 * Lists the rows below the current helpId and hands the chosen one on as subHelpId. All help pages
 * share one state object, so what is set here is still there on the way back.
 */
#include "menu/help_canvas_controller.h"

#include <memory>

#include "engine/scene/template.h"
#include "menu/help_sub_canvas_controller.h"
#include "menu/steady_touch.h"

namespace Zeph::HelpScene {
namespace {

const Kind<HelpCanvasController> kind("HelpCanvasController");

}  // namespace

void HelpCanvasController::OnAwake() { SteadyTouch(*this); }

void HelpCanvasController::OnLoadComplete() {
  helpController = GetArgs<Args>();
  // Without a state from another page a new one is loaded; its helpId of 0 lists the rows whose
  // parentId is 0.
  if (!helpController) {
    helpController = std::make_shared<HelpController>();
    helpController->Init();
  }
  SetPrevArgs(helpController);
  SetDataList(helpController->helpId);
}

void HelpCanvasController::SetDataList(int parentId) {
  Fill([parentId](const HelpNode& row) { return row.parentId == parentId; });
}

void HelpCanvasController::OnClick(int helpId) {
  helpController->subHelpId = helpId;
  GoTo<HelpSubCanvasController>(helpController);
}

}  // namespace Zeph::HelpScene
