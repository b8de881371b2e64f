/*
 * Holds what the pages for reading again have in common: the wiring of their scroller, the row of
 * an episode, the list of prologues and the arguments for replaying one. NameOf supplies the note
 * of a row by going from the tale's stage to an ending's title or to the quest.
 */
#include "storylibrary/memory_list.h"

#include "data/master_data_pack.h"
#include "data/packs.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "storylibrary/quest_main_story_branch_canvas_controller.h"
#include "ui/lists/scroll_list_controller.h"

namespace Zeph::Quest {
namespace {

/// The endings share an episode, but each has a name of its own.
std::string NameOf(const TaleData& tale) {
  const MasterDataPack& master = Master();
  const auto stage = master.m_quest_stage.Find(&m_Quest_Stage::stage_id, tale.stageID);
  if (!stage) return "";
  // A title found for this partner and category wins over the quest's name; with neither, the note
  // is empty.
  const std::string ending = QuestMainStoryBranchController::GetBranchName(tale.memberID, stage->stage_category);
  const auto quest = master.m_quest.Find(&m_Quest::quest_id, stage->quest_id);
  return !ending.empty() ? ending : quest ? quest->name : "";
}

}  // namespace

void MemoryList::Wire(Wires& w) { w(scroller, "scroller"); }

void DrawTale(ListRow& row, const TaleData& tale) {
  row.Part<Button>().SetText(tale.taleName);
  row.Part<Button>().SetNote(NameOf(tale));
}

std::vector<TaleData> Prologues() {
  std::vector<TaleData> tales;
  for (const m_Asset_Book_Room& prologue : Master().m_asset_book_room) {
    if (prologue.ip_id != 1) continue;
    // Counts the rows kept so far, not the table's rows. If the second of three is skipped, the
    // others get positions 0 and 1 and are shown as 第1話 and 第2話.
    const int position = static_cast<int>(tales.size());
    tales.push_back({.chapterID = position,
                     .taleID = position,
                     .taleName = "第" + std::to_string(position + 1) + "話",
                     .stageID = prologue.stage_id});
  }
  return tales;
}

Novel::NovelShareData PrologueAgain(const TaleData& tale, const std::string& wayBack) {
  auto story = std::make_shared<Novel::NovelShareDataArgs>();
  story->stage_id = std::to_string(tale.stageID);
  story->prevScene = wayBack;
  story->isHistory = true;
  story->isPrologue = true;
  return story;
}

}  // namespace Zeph::Quest
