#include "storylibrary/memory_list.h"

#include "core/game_manager.h"
#include "data/master_data_pack.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "ui/lists/record_list.h"

namespace Zeph::Quest {

void MemoryList::Wire(Wires& w) { w(scroller, "scroller"); }

void DrawTale(ListRow& row, const TaleData& tale) { row.Part<Button>().SetText(tale.taleName); }

std::vector<TaleData> Prologues() {
  std::vector<TaleData> tales;
  for (const m_Asset_Book_Room& prologue : GameManager::Instance()->master->m_asset_book_room) {
    if (prologue.ip_id != 1) continue;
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
