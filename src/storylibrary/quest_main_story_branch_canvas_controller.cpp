/*
 * Lists the endings of a chapter that the player has reached and opens the episodes of the one
 * tapped. BranchesOf pairs each cleared category with its title from GetBranchName. The chapter
 * shown is kept in lastChapter, outside the page object, so that it outlasts a single visit.
 */
#include "storylibrary/quest_main_story_branch_canvas_controller.h"

#include "data/master_data_pack.h"
#include "data/packs.h"
#include "engine/scene/template.h"
#include "engine/widgets/button.h"
#include "storylibrary/quest_main_story_tale_canvas_controller.h"
#include "ui/lists/scroll_list_controller.h"

namespace Zeph::Quest {
namespace {

const Kind<QuestMainStoryBranchController> kind("QuestMainStoryBranchController");

/// The chapter of the last visit: who comes without one sees it again.
ChapterData lastChapter;

}  // namespace

std::string QuestMainStoryBranchController::GetBranchName(MainMemberId partner, int stageCategory) {
  const auto ending = Master().m_asset_novel_title.Find([&](const m_Asset_Novel_Title& row) {
    return row.main_member_id == static_cast<int>(partner) && row.category == stageCategory;
  });
  return ending ? ending->title : "";
}

std::vector<BranchData> QuestMainStoryBranchController::BranchesOf(const ChapterData& chapter) {
  std::vector<BranchData> branches;
  // The categories come from the partner alone; the chapter is copied into each row for the page
  // that opens next.
  for (const int category : DataAccess::GetClearedBranch(chapter.memberID)) {
    branches.push_back({chapter, category, GetBranchName(chapter.memberID, category)});
  }
  return branches;
}

void QuestMainStoryBranchController::OnStart() {
  // Arguments replace the remembered chapter. Without them the last one stays, which before a
  // first visit is a default ChapterData.
  if (const auto* given = FindArgs<Args>()) lastChapter = *given;
  SetPrevArgs(lastChapter);
  const auto draw = [](ListRow& row, const BranchData& branch) {
    row.Part<Button>().SetText(branch.chapter.chapterName);
    row.Part<Button>().SetNote(branch.branchName);
  };
  scroller->SetDataList(BranchesOf(lastChapter), draw).OnTap(*this, [this](const BranchData& branch) {
    // Sets the BranchData and leaves return_data empty, so the episode page will lead back with
    // the chapter.
    GoTo<Memory::TaleCanvasController>({branch});
  });
}

}  // namespace Zeph::Quest
