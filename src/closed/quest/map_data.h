#pragma once

#include <string>
#include <vector>

#include "closed/quest/free_quest.h"
#include "quest/data_access.h"

namespace Zeph {
struct m_Quest_Main;
struct m_Quest_Map;
}  // namespace Zeph

namespace Zeph::Quest {

enum class StageCategory { NONE = 0, NOVEL = 1, BATTLE = 2 };

/// A quest of a main story, an episode or a fight, with how far the player is there.
struct MapData {
  int questID = 0;
  int mapID = 0;
  std::string mapName{};
  int stageID = 0;        // what is played there; 0 when nothing is
  int secondStageID = 0;  // what may follow in the same quest; 0 also when it lacks the step of his story
  MainMemberId memberID{};
  StageCategory category{};
  StageCategory nextSceneType{};  // of the stage: NOVEL for an episode, BATTLE for a fight or an ending
  int chapter = 0, episode = 0;
  int pointID = 0;       // its place on the map
  bool isPlay = false;   // his story goes on here, even if it was read in an earlier round
  bool isClear = false;  // the player has read it
  bool isFree = false;   // listed for the free quests there
  bool isLast = false;   // none follows on the map
  std::vector<QuestTable::FreeQuest> freeQuest{};

  bool IsNovel() const { return category == StageCategory::NOVEL; }
};

/// About the main story that the player is in. Empty answers without one.
namespace DataAccess {

/// The quest that it has reached; none once it has been read to its end.
Row<m_Quest_Main> GetActiveQuest();
/// The same, or the last episode before it when a fight comes next.
Row<m_Quest_Main> GetLatestProgressStory();
/// A quest, or the last episode before it when it is a fight.
Row<m_Quest_Main> GetLatestNovelQuest(const m_Quest_Main& quest);
Row<m_Quest_Map> GetMap();

/// Of a quest's stages the one that may be played after its first. Every story that the player has read to its end
/// leads one further, as far as there are any.
Row<m_Quest_Stage> GetNextMainStage(const Rows<m_Quest_Stage>& stages);
/// The same among its fights, from the first one on.
Row<m_Quest_Stage> GetNextBattleStage(const Rows<m_Quest_Stage>& stages);

/// The quests of a partner that lie on a map, in their order.
std::vector<m_Quest_Main> GetActiveQuestGroup(MainMemberId partner, int mapId);
/// The same, with how far the player is in that partner's story; empty before it has begun. Free quests are left
/// where he has been already.
std::vector<MapData> GetQuestMapList(MainMemberId partner, int mapId, bool isFree = false);
/// The quests on the map to which the story has led; after its end on the one where it began.
std::vector<MapData> GetActiveMapList();

}  // namespace DataAccess
}  // namespace Zeph::Quest
