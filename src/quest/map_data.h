#pragma once

#include <vector>

#include "quest/data_access.h"

namespace Zeph {
struct m_Main_Member;
struct m_Quest_Main;
struct m_Quest_Map;
}  // namespace Zeph

namespace Zeph::Quest {

/// An episode of a main story, with how far the player is there.
struct MapData {
  int questID = 0;
  int stageID = 0;  // what one reads there; 0: it is a fight, and no table has its stages
  int chapter = 0, episode = 0;
  int pointID = 0;       // its place on the map
  bool isPlay = false;   // the story goes on here, whether or not he has read it in an earlier round
  bool isClear = false;  // he has read it

  bool IsNovel() const { return stageID != 0; }
};

/// The main story that the player is in. Without one there is nothing of it.
namespace DataAccess {

Row<m_Main_Member> GetActiveMainChara();
/// Where it stands: at its beginning when nothing of this round was read yet.
Row<m_Quest_Main> GetActiveQuest();
/// The same, or the last episode before it when a fight comes next.
Row<m_Quest_Main> GetLatestProgressStory();
Row<m_Quest_Map> GetMap();

/// The episodes of a partner that lie on a map, in their order. Free quests are left where he has been already.
std::vector<MapData> GetQuestMapList(MainMemberId partner, int mapId, bool isFree = false);

}  // namespace DataAccess
}  // namespace Zeph::Quest
