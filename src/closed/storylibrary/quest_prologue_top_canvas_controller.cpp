/*
 * Passes straight on to another page as soon as it starts: to the novel when there is exactly one
 * prologue, otherwise, with none or several, to the page that IntroCanvasController stands for.
 */
#include "closed/storylibrary/quest_prologue_top_canvas_controller.h"

#include "engine/scene/template.h"
#include "scenario/page/novel_canvas_controller.h"
#include "storylibrary/memory_list.h"
#include "storylibrary/quest_tutorial_tale_canvas_controller.h"

namespace Zeph::Quest {
namespace {

const Kind<PrologueTopController> kind("PrologueTopController");

}  // namespace

void PrologueTopController::OnStart() {
  const std::vector<TaleData> tales = Prologues();
  if (tales.size() != 1) return GoTo<Memory::IntroCanvasController>();
  const std::string before = GetPrevPageName();
  // Without a previous page, "Home" is handed over in place of its name.
  GoTo<Novel::NovelCanvasController>(PrologueAgain(tales.front(), before.empty() ? "Home" : before));
}

}  // namespace Zeph::Quest
