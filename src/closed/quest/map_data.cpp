/*
 * Finds out what the player would play in each quest on a map. GetQuestMapList takes the partner's
 * progress and his sorted quests, and CreateMapData joins each with its stages, its map and its
 * free quests. StageOf picks the stage by step, by the endings reached or, for fights, by the
 * round. The round is the number of stories that have been read to their end, which
 * StageOfThisRound counts across all partners.
 */
#include "closed/quest/map_data.h"

#include <algorithm>
#include <memory>
#include <tuple>

#include "core/config/quest.h"
#include "data/master_data_pack.h"
#include "data/packs.h"
#include "data/user_data_pack.h"
#include "engine/base/log.h"

namespace Zeph::Quest {
namespace {

Rows<m_Quest_Stage> StagesOf(const m_Quest_Main& quest) {
  return Master().m_quest_stage.Where([&](const m_Quest_Stage& stage) { return stage.quest_id == quest.quest_id; });
}

bool IsFight(const m_Quest_Stage& stage) { return stage.stage_category == GameConfig::Quest::Battle; }

/// A quest without an episode or an ending counts as a fight: there is nothing to read.
StageCategory CategoryOf(const Rows<m_Quest_Stage>& stages) {
  // This tests a range of numbers, so any category between Novel and HappyEnd counts as something
  // to read.
  const auto isRead = [](const m_Quest_Stage& stage) {
    return stage.stage_category >= GameConfig::Quest::Novel && stage.stage_category <= GameConfig::Quest::HappyEnd;
  };
  return std::ranges::any_of(stages, isRead) ? StageCategory::NOVEL : StageCategory::BATTLE;
}

/// The stage with this step, or the first one. Of several endings it is the last one that the player has reached,
/// of several fights that of his round.
Row<m_Quest_Stage> StageOf(const Rows<m_Quest_Stage>& stages, int step, MainMemberId partner) {
  const std::vector<int> reached = DataAccess::GetClearedBranch(partner);
  Row<m_Quest_Stage> found = stages.Find(&m_Quest_Stage::step, step);
  if (!found) found = stages.At(0);
  for (const auto& stage : stages.Held()) {
    // Overrides the stage found by step; with several matches the last in the table's order wins.
    if (std::ranges::find(reached, stage->stage_category) != reached.end()) found = stage;
  }
  // The step only tells that a fight comes next. Which one is chosen anew among all fights of the
  // quest.
  return found && IsFight(*found) ? DataAccess::GetNextBattleStage(stages) : found;
}

MapData CreateMapData(const m_Quest_Main& quest, const User_Quest_Main& progress) {
  const MainMemberId partner{quest.main_member_id};
  const bool isPlay = quest.quest_id == progress.active_quest_id;
  const Rows<m_Quest_Stage> stages = StagesOf(quest);
  // The step of the story only applies to the quest it has reached; any other quest starts from
  // step 1.
  const auto stage = StageOf(stages, isPlay ? progress.active_step : 1, partner);
  // Looks for the step among the stages, whether or not this quest is the active one.
  const bool isUnderWay = stages.Find(&m_Quest_Stage::step, progress.active_step) != nullptr;
  const auto second = isUnderWay ? DataAccess::GetNextMainStage(stages) : nullptr;
  const auto map = Master().m_quest_map.Find(&m_Quest_Map::map_id, quest.map_id);
  const bool isEpisode = stage && stage->stage_category == GameConfig::Quest::Novel;
  return {.questID = quest.quest_id,
          .mapID = quest.map_id,
          .mapName = map ? map->name : "",
          .stageID = stage ? stage->stage_id : 0,
          .secondStageID = second ? second->stage_id : 0,
          .memberID = partner,
          .category = CategoryOf(stages),
          .nextSceneType = isEpisode ? StageCategory::NOVEL : StageCategory::BATTLE,
          .chapter = quest.chapter_id,
          .episode = quest.episode_id,
          .pointID = quest.point_id,
          .isPlay = isPlay,
          .isClear = DataAccess::IsClear(quest.quest_id),
          .freeQuest = QuestTable::FreeQuest::Find(quest.quest_id)};
}

// Takes the stages by value because it sorts them. `first` is the place in that order where a
// player without a finished story starts.
Row<m_Quest_Stage> StageOfThisRound(std::vector<m_Quest_Stage> stages, size_t first) {
  // This also keeps size() - 1 below from wrapping round when there are no stages.
  if (stages.size() <= first) return nullptr;
  std::ranges::stable_sort(stages, {}, &m_Quest_Stage::stage_id);
  // A story counts once, however often it was read. With three stages, first = 1 and two finished
  // stories the place is 3, which is cut to 2, the last stage.
  for (const User_Quest_Main& way : User().user_quest_main) first += way.clear_num > 0;
  // The row gets a copy of its own, since the sorted vector ends with this call.
  return std::make_shared<const m_Quest_Stage>(stages[std::min(first, stages.size() - 1)]);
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
    // Relies on the table listing a partner's quests in the order of his story. The quest itself
    // is tested before the loop stops, so an episode yields itself; a fight with no episode before
    // it yields nothing.
    if (CategoryOf(StagesOf(*each)) == StageCategory::NOVEL) latest = each;
    if (each->quest_id == quest.quest_id) break;
  }
  return latest;
}

Row<m_Quest_Map> GetMap() {
  const auto active = GetActiveQuest();
  if (!active) {
    LogInfo("m_quest_main is null");
  } else if (active->map_id == 0) {
    LogInfo("mapID is null: quest " + std::to_string(active->quest_id));
  }
  return active ? Master().m_quest_map.Find(&m_Quest_Map::map_id, active->map_id) : nullptr;
}

Row<m_Quest_Stage> GetNextMainStage(const Rows<m_Quest_Stage>& stages) {
  // Starts at 1 to pass over the stage with the lowest stage_id; a quest with a single stage has
  // no next one.
  return StageOfThisRound(stages.Copy(), 1);
}

Row<m_Quest_Stage> GetNextBattleStage(const Rows<m_Quest_Stage>& stages) {
  return StageOfThisRound(stages.Where(IsFight).Copy(), 0);
}

std::vector<m_Quest_Main> GetActiveQuestGroup(MainMemberId partner, int mapId) {
  const auto isThere = [&](const m_Quest_Main& quest) {
    return MainMemberId{quest.main_member_id} == partner && quest.map_id == mapId;
  };
  std::vector<m_Quest_Main> quests = Master().m_quest_main.Where(isThere).Copy();
  // By chapter first, then by episode: episode 9 of chapter 1 comes before episode 1 of chapter 2.
  std::ranges::stable_sort(
      quests, {}, [](const m_Quest_Main& quest) { return std::tuple(quest.chapter_id, quest.episode_id); });
  return quests;
}

std::vector<MapData> GetQuestMapList(MainMemberId partner, int mapId, bool isFree) {
  const auto progress = GetQuestMain(partner);
  if (!progress) return {};
  std::vector<MapData> episodes;
  for (const m_Quest_Main& quest : GetActiveQuestGroup(partner, mapId)) {
    if (isFree && !IsClear(quest.quest_id)) continue;
    episodes.push_back(CreateMapData(quest, *progress));
    episodes.back().isFree = isFree;
  }
  // Set after the loop because quests that aren't clear may have been skipped, so the last one is
  // only known now. back() must not be called on an empty list.
  if (!episodes.empty()) episodes.back().isLast = true;
  return episodes;
}

std::vector<MapData> GetActiveMapList() {
  const auto quest = GetNextQuest(User(), Master());
  if (!quest) return {};
  return GetQuestMapList(MainMemberId{quest->main_member_id}, quest->map_id);
}

}  // namespace DataAccess
}  // namespace Zeph::Quest
