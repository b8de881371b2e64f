/*
 * Works out how far the player has come by setting his rows of user_quest_main against the master
 * table of main quests. QuestOf leads from such a row to its active quest, and LastQuestOf finds
 * the end of a chapter for CheckLastEpisodeClear. The rest gathers the figures of an event's
 * quest, words the time that is left, and leads back to the scene kept in questScene.
 */
#include "unplayed/quest/route_progress.h"

#include <algorithm>
#include <utility>

#include "closed/quest/quest_free_renewal_canvas_controller.h"
#include "core/utility_date_time.h"
#include "data/master_data_pack.h"
#include "data/packs.h"
#include "data/user_data_pack.h"
#include "unplayed/quest/quest_table.h"

namespace Zeph::Quest {
namespace {

Row<m_Quest_Main> QuestOf(const User_Quest_Main& way) {
  return Master().m_quest_main.Find(&m_Quest_Main::quest_id, way.active_quest_id);
}

/// 0 for a chapter that there isn't.
int LastQuestOf(int partner, int chapter) {
  std::pair<int, int> last;  // episode, quest
  for (const m_Quest_Main& quest : Master().m_quest_main) {
    if (quest.main_member_id != partner || quest.chapter_id != chapter) continue;
    // Pairs compare by episode first and by quest second: {3, 310} beats {2, 999}. The result is
    // the highest quest id of the last episode, not of the chapter.
    last = std::max(last, {quest.episode_id, quest.quest_id});
  }
  return last.second;
}

}  // namespace

namespace DataAccess {

Row<User_Quest_Main> GetUserQuest(int questId) {
  // Strictly greater: for quest 120 a way that stands at 120 doesn't count yet, one at 121 does.
  return User().user_quest_main.Find(
      [questId](const User_Quest_Main& way) { return way.active_quest_id > questId; });
}

bool IsLastUserQuest(MainMemberId partner) {
  const auto way = GetQuestMain(partner);
  const auto quest = way ? QuestOf(*way) : nullptr;
  return quest && quest->ending_flg > 0;
}

int GetMostHighChapterId() {
  int highest = 0;
  for (const User_Quest_Main& way : User().user_quest_main) {
    const auto quest = QuestOf(way);
    // A way with a clear_num above 0 counts as chapter 9, wherever its active quest stands now.
    // One whose quest isn't in the table counts as 0.
    highest = std::max(highest, way.clear_num > 0 ? 9 : quest ? quest->chapter_id : 0);
  }
  return highest;
}

int CheckLastEpisodeClear(const Rows<User_Quest>& read, const Rows<User_Quest_Main>& ways) {
  // Counts down, so the first hit is the highest chapter on any of the ways.
  for (int chapter = 9; chapter > 0; --chapter) {
    for (const User_Quest_Main& way : ways) {
      // A partner without this chapter gives the id 0 here, which finds nothing as long as no row
      // of the player has that id.
      const auto last = read.Find(&User_Quest::quest_id, LastQuestOf(way.main_member_id, chapter));
      if (last && last->clear_num > 0) return chapter;
    }
  }
  return 0;
}

int GetMaxValueOfClearedStage() { return CheckLastEpisodeClear(User().user_quest, User().user_quest_main); }

int GetQuestIdByMemberId(MainMemberId partner) {
  const auto first = Master().m_quest_main.Find(&m_Quest_Main::main_member_id, static_cast<int>(partner));
  return first ? first->quest_id : 0;
}

int GetActiveIpID(const User_Quest_Main& way) {
  const auto quest = QuestOf(way);
  const auto map = quest ? Master().m_quest_map.Find(&m_Quest_Map::map_id, quest->map_id) : nullptr;
  return map ? map->ip_id : 0;
}

}  // namespace DataAccess

EventTmpData EventTmpData::Find(int questId) {
  const auto stage = DataAccess::GetStage(questId);
  if (!stage || !Master().m_quest.Find(&m_Quest::quest_id, questId)) return {};
  return {questId,           stage->stage_id,
          stage->difficulty, stage->recommended_lv,
          stage->spend,      DataAccess::GetAttr(stage->recommended_attr)};
}

std::string SpecialData::GetDiffTime() const {
  // An empty endTime means that it is over, not that it is open without limit.
  if (!endTime) return "終了";
  return "終了まで残り" + UtilityDateTime::InLargestUnit(*endTime - UtilityDateTime::GetServerDate());
}

bool isAbleExec() { return eventDataList && QuestFreeRenewalCanvasController::HasArgs(); }

void QuestParams::ReturnQuest(BaseContentPage& page, std::any args) {
  // The fallback is stored, so later calls use it, too.
  if (questScene.empty()) questScene = "QuestTop";
  page.StartNextScene(questScene, std::move(args));
}

}  // namespace Zeph::Quest
