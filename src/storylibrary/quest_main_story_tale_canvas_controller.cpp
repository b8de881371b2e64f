/*
 * Lists the episodes of a chapter or of one ending and replays the one tapped. OnStart prepares
 * the way back, and Replay gives the story this page's own arguments to return with.
 */
#include "storylibrary/quest_main_story_tale_canvas_controller.h"

#include "engine/scene/template.h"
#include "scenario/story_start.h"
#include "ui/lists/scroll_list_controller.h"

namespace Zeph::Quest::Memory {
namespace {

const Kind<TaleCanvasController> kind("TaleCanvasController");

}  // namespace

void TaleCanvasController::OnStart() {
  const auto [branch, still] = GetArgs<Args>();
  const ChapterData& chapter = branch.chapter;
  // Wrapped in std::any on both sides because the two kinds of arguments have different types.
  SetPrevArgs(still ? std::any(*still) : std::any(chapter));
  scroller
      ->SetDataList(DataAccess::GetTaleList(chapter.memberID, chapter.chapterID, branch.stageCategory), DrawTale)
      .OnTap(*this, [this](const TaleData& tale) { Replay(tale); });
}

void TaleCanvasController::Replay(const TaleData& tale) {
  Novel::StoryStart::ReadAgain(tale.stageID, nullptr, Novel::StoryStart::FromPage(*this, receivedArgs));
}

}  // namespace Zeph::Quest::Memory
