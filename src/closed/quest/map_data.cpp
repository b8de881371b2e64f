#include "closed/quest/map_data.h"

#include <algorithm>
#include <tuple>

#include "core/config/quest.h"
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
    if (stage.quest_id != quest.quest_id || stage.stage_category == GameConfig::Quest::Battle) continue;
    const bool isReached = std::ranges::find(reached, stage.stage_category) != reached.end();
    if (found == 0 || isReached) found = stage.stage_id;
  }
  return found;
}

MapData CreateMapData(const m_Quest_Main& quest, const User_Quest_Main& progress) {
  return {.questID = quest.quest_id,
          .mapID = quest.map_id,
          .stageID = StageOf(quest),
          .chapter = quest.chapter_id,
          .episode = quest.episode_id,
          .pointID = quest.point_id,
          .isPlay = quest.quest_id == progress.active_quest_id,
          .isClear = DataAccess::IsClear(quest.quest_id)};
}

}  // namespace

namespace DataAccess {

Row<m_Quest_Main> GetActiveQuest() {
  const auto way = GetActiveUserQuest(User());
  return way ? Master().m_quest_main.Find(&m_Quest_Main::quest_id, way->active_quest_id) : nullptr;
}

Row<m_Quest_Main> GetLatestProgressStory() {
  const auto active = GetActiveQuest();
  return active ? GetLatestNovelQuest(*active) : nullptr;
}

Row<m_Quest_Main> GetLatestNovelQuest(const m_Quest_Main& quest) {
  Row<m_Quest_Main> latest;
  for (const auto& each : Master().m_quest_main.Held()) {
    if (each->main_member_id != quest.main_member_id) continue;
    if (StageOf(*each) != 0) latest = each;
    if (each->quest_id == quest.quest_id) break;
  }
  return latest;
}

Row<m_Quest_Map> GetMap() {
  const auto active = GetActiveQuest();
  return active ? Master().m_quest_map.Find(&m_Quest_Map::map_id, active->map_id) : nullptr;
}

std::vector<m_Quest_Main> GetActiveQuestGroup(MainMemberId partner, int mapId) {
  const auto isThere = [&](const m_Quest_Main& quest) {
    return MainMemberId{quest.main_member_id} == partner && quest.map_id == mapId;
  };
  std::vector<m_Quest_Main> quests = Master().m_quest_main.Where(isThere).Copy();
  std::ranges::stable_sort(
      quests, {}, [](const m_Quest_Main& quest) { return std::tuple(quest.chapter_id, quest.episode_id); });
  return quests;
}

std::vector<MapData> GetQuestMapList(MainMemberId partner, int mapId, bool isFree) {
  const auto progress = GetQuestMain(partner);
  if (!progress) return {};
  std::vector<MapData> episodes;
  for (const m_Quest_Main& quest : GetActiveQuestGroup(partner, mapId)) {
    if (!isFree || IsClear(quest.quest_id)) episodes.push_back(CreateMapData(quest, *progress));
  }
  return episodes;
}

std::vector<MapData> GetActiveMapList() {
  const auto quest = GetNextQuest(User(), Master());
  if (!quest) return {};
  return GetQuestMapList(MainMemberId{quest->main_member_id}, quest->map_id);
}

}  // namespace DataAccess
}  // namespace Zeph::Quest
