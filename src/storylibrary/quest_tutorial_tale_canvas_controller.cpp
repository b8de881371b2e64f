/*
 * Fills the inherited scroll list with the prologues. A tap opens the tale in the novel page and
 * passes this page's name along; going back starts the previous scene with "Library" selected.
 */
#include "storylibrary/quest_tutorial_tale_canvas_controller.h"

#include "engine/scene/template.h"
#include "scenario/page/novel_canvas_controller.h"
#include "ui/lists/scroll_list_controller.h"

namespace Zeph::Quest::Memory {
namespace {

const Kind<IntroCanvasController> kind("IntroCanvasController");

}  // namespace

void IntroCanvasController::OnStart() {
  onPrevClick = [this] { StartPrevSceneBySelect("Library"); };
  scroller->SetDataList(Prologues(), DrawTale).OnTap(*this, [this](const TaleData& tale) {
    GoTo<Novel::NovelCanvasController>(PrologueAgain(tale, pageName));
  });
}

}  // namespace Zeph::Quest::Memory
