#include "menu/option_canvas_controller.h"

#include "engine/scene/template.h"
#include "menu/steady_touch.h"

namespace Zeph::Option {
namespace {

const Kind<OptionCanvasController> kind("OptionCanvasController");

}  // namespace

void OptionCanvasController::OnAwake() { SteadyTouch(*this); }

}  // namespace Zeph::Option
