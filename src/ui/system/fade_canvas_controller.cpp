/*
 * Runs the callback given with the page's arguments, or else opens the named next scene; the
 * callback wins if both are set, and with neither a warning is logged and Title opened.
 */
#include "ui/system/fade_canvas_controller.h"

#include "engine/base/log.h"
#include "engine/scene/template.h"

namespace Zeph {
namespace {

const Kind<FadeCanvasController> kind("FadeCanvasController");

}  // namespace

void FadeCanvasController::OnStart() {
  const auto given = GetArgs<Args>();
  fadeCallback = given.fadeCallback;
  if (fadeCallback) return fadeCallback();
  given.nextSceneName.empty() ? BackToTitle("The page Fade has nothing to do")
                              : StartNextScene(given.nextSceneName);
}

void FadeCanvasController::BackToTitle(const std::string& errMsg) {
  LogWarning(errMsg);
  StartPrevSceneBySelect("Title");
}

}  // namespace Zeph
