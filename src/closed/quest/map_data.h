#pragma once

#include <vector>

#include "quest/data_access.h"

namespace Zeph {
struct m_Quest_Main;
struct m_Quest_Map;
}  // namespace Zeph

namespace Zeph::Quest {

/// An episode of a main story, with how far the player is there.
struct MapData {
  int questID = 0;
  int mapID = 0;
  int stageID = 0;  // the stage to read there; 0 for a fight
  int chapter = 0, episode = 0;
  int pointID = 0;       // its place on the map
  bool isPlay = false;   // his story goes on here, even if it was read in an earlier round
  bool isClear = false;  // the player has read it

  bool IsNovel() const { return stageID != 0; }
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

/// The quests of a partner that lie on a map, in their order.
std::vector<m_Quest_Main> GetActiveQuestGroup(MainMemberId partner, int mapId);
/// The same, with how far the player is in that partner's story; empty before it has begun. Free quests are left
/// where he has been already.
std::vector<MapData> GetQuestMapList(MainMemberId partner, int mapId, bool isFree = false);
/// The quests on the map to which the story has led; after its end on the one where it began.
std::vector<MapData> GetActiveMapList();

}  // namespace DataAccess
}  // namespace Zeph::Quest
