/*
 * Ties the close button to its panel. Closing deactivates the node and doesn't destroy it, so the
 * panel can be switched on again.
 */
#include "unplayed/scenario/background_detail_canvas_controller.h"

#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "ui/input/ui_click_extension.h"

namespace Zeph::Novel {
namespace {

const Kind<BackgroundDetailCanvasController> kind("BackgroundDetailCanvasController");

}  // namespace

void BackgroundDetailCanvasController::Wire(Wires& w) { w(closeButton, "closeButton"); }

void BackgroundDetailCanvasController::Awake() {
  // Needs closeButton already bound, which is what Wire is for.
  OnTap(*closeButton, *this, [this] { OnCloseButtonClick(); });
}

void BackgroundDetailCanvasController::OnCloseButtonClick() { node->SetActive(false); }

}  // namespace Zeph::Novel
