/*
 * Leads on from the page of a new partner. A tap on the button and the back key both end in
 * OnResult, which opens the named page with its arguments or, without a name, returns to the page
 * before.
 */
#include "closed/partner/chara_get_animation_canvas_controller.h"

#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "ui/input/ui_click_extension.h"

namespace Zeph::CharaGet {
namespace {

const Kind<CharaGetAnimationCanvasController> kind("CharaGetAnimationCanvasController");

}  // namespace

void CharaGetAnimationCanvasController::Wire(Wires& w) { w(btnSkip, "btnSkip"); }

void CharaGetAnimationCanvasController::OnStart() {
  OnTap(*btnSkip, *this, [this] { OnResult(); });
}

void CharaGetAnimationCanvasController::OnResult() {
  const auto* next = FindArgs<Args>();
  next && !next->nextSceneName.empty() ? StartNextScene(next->nextSceneName, next->sceneArgs) : StartPrevScene();
}

void StartCharaGetScene(BaseContentPage& page) {
  // Given a pointer, any_cast returns null for another type instead of throwing.
  const auto* given = std::any_cast<CharaGetArgs>(&page.args);
  page.GoTo<CharaGetAnimationCanvasController>(given ? *given : CharaGetArgs{});
}

}  // namespace Zeph::CharaGet
