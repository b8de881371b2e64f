#pragma once

#include <vector>

#include "closed/quest/map_data.h"
#include "engine/base/signal.h"

namespace Zeph::Quest::Map {

/// Free quests on a chart: those of a map where the player has been already. Whoever draws it hears what lies
/// there, and to which fight a tap leads.
struct FreeQuest {
  MainMemberId mainMemberID{};
  int mapID = 0;
  engine::Signal<const std::vector<MapData>&> observableInit{};
  engine::Signal<int> observableSceneMove{};

  void SetUp() const { observableInit.Emit(DataAccess::GetQuestMapList(mainMemberID, mapID, true)); }
  void OnClick(const MapData& stage) const {
    if (!stage.IsNovel()) observableSceneMove.Emit(stage.questID);
  }
};

}  // namespace Zeph::Quest::Map
