/*
 * Turns rows of the quest tables into episodes for a map, together with how far the player has
 * come in them. The running quest from GetActiveQuest is the starting point: the map in GetMap,
 * the latest readable episode and the isPlay mark all follow from it, and without one they come
 * out as null or false. StageOf decides which stage an episode has, and 0 from it means that there
 * is none.
 */
#include "quest/map_data.h"

#include <algorithm>
#include <tuple>

#include "data/master_data_pack.h"
#include "data/packs.h"
#include "data/user_data_pack.h"
#include "localserver/model_quest.h"

namespace Zeph::Quest {
namespace {

/// The quest's stage; for one with several endings the last one that the player has reached.
int StageOf(const m_Quest_Main& quest) {
  const std::vector<int> reached = DataAccess::GetClearedBranch(MainMemberId{quest.main_member_id});
  int found = 0;
  for (const m_Quest_Stage& stage : Master().m_quest_stage) {
    if (stage.quest_id != quest.quest_id) continue;
    const bool isReached = std::ranges::find(reached, stage.stage_category) != reached.end();
    // The first row is taken so that an unread quest has a stage too; after that only reached ones
    // replace it. With stages 11, 12, 13 of categories 1, 2, 3 and 1 and 2 reached, 12 is left.
    if (found == 0 || isReached) found = stage.stage_id;
  }
  return found;
}

MapData CreateMapData(const m_Quest_Main& quest, const Row<m_Quest_Main>& active) {
  return {.questID = quest.quest_id,
          .stageID = StageOf(quest),
          .chapter = quest.chapter_id,
          .episode = quest.episode_id,
          .pointID = quest.point_id,
          .isPlay = active && active->quest_id == quest.quest_id,
          .isClear = DataAccess::IsClear(quest.quest_id)};
}

}  // namespace

namespace DataAccess {

Row<m_Main_Member> GetActiveMainChara() {
  const auto way = GetActiveUserQuest(User());
  return way ? Master().m_main_member.Find(&m_Main_Member::main_member_id, way->main_member_id) : nullptr;
}

Row<m_Quest_Main> GetActiveQuest() { return Zeph::GetActiveQuest(User(), Master()); }

Row<m_Quest_Main> GetLatestProgressStory() {
  const auto active = GetActiveQuest();
  if (!active) return nullptr;
  Row<m_Quest_Main> latest;
  const Rows<m_Quest_Main>& quests = Master().m_quest_main;
  for (size_t i = 0; i < quests.size(); ++i) {
    if (quests[i].main_member_id != active->main_member_id) continue;
    // Looked at before the break, so the running episode itself counts. Depends on the rows of a
    // partner standing in story order.
    if (StageOf(quests[i]) != 0) latest = quests.At(i);
    if (quests[i].quest_id == active->quest_id) break;
  }
  return latest;
}

Row<m_Quest_Map> GetMap() {
  const auto active = GetActiveQuest();
  return active ? Master().m_quest_map.Find(&m_Quest_Map::map_id, active->map_id) : nullptr;
}

std::vector<MapData> GetQuestMapList(MainMemberId partner, int mapId, bool isFree) {
  const auto active = GetActiveQuest();
  std::vector<MapData> episodes;
  for (const m_Quest_Main& quest : Master().m_quest_main) {
    if (MainMemberId{quest.main_member_id} != partner || quest.map_id != mapId) continue;
    if (!isFree || IsClear(quest.quest_id)) episodes.push_back(CreateMapData(quest, active));
  }
  std::ranges::stable_sort(episodes, {}, [](const MapData& one) { return std::tuple(one.chapter, one.episode); });
  return episodes;
}

}  // namespace DataAccess
}  // namespace Zeph::Quest
