/*
 * Lists the chapters of one partner's main story. A tap leads to the endings if the chapter is a
 * branch scene, otherwise directly to its episodes. The partner comes from the arguments and is
 * handed back to the partner choice.
 */
#include "storylibrary/quest_main_story_chapter_canvas_controller.h"

#include "engine/scene/template.h"
#include "engine/widgets/button.h"
#include "quest/quest_chara_select_canvas_controller.h"
#include "storylibrary/quest_main_story_branch_canvas_controller.h"
#include "storylibrary/quest_main_story_tale_canvas_controller.h"
#include "ui/lists/scroll_list_controller.h"

namespace Zeph::Quest::Memory {
namespace {

const Kind<ChapterCanvasController> kind("ChapterCanvasController");

}  // namespace

void ChapterCanvasController::OnStart() {
  const MainMemberId partner = GetArgs<Args>().memberID;
  SetPrevArgs(CharaSelect::CharaSelectCanvasController::Args{.partner = partner});
  const auto draw = [](ListRow& row, const ChapterData& chapter) {
    row.Part<Button>().SetText(chapter.chapterName);
  };
  scroller->SetDataList(DataAccess::GetChapterList(partner), draw).OnTap(*this, [this](const ChapterData& chapter) {
    // The inner braces make a BranchData with stageCategory 0, the outer ones the Args without a
    // still to return to.
    chapter.isBranchScene ? GoTo<QuestMainStoryBranchController>(chapter) : GoTo<TaleCanvasController>({{chapter}});
  });
}

}  // namespace Zeph::Quest::Memory
