#pragma once

#include <string>
#include <vector>

#include "quest/data_access.h"
#include "quest/event_data_banner_base.h"
#include "ui/system/base_content_page.h"

namespace Zeph {
struct User_Quest;
}

/// What no page asks about the main stories and the quests beside them.
namespace Zeph::Quest {

namespace DataAccess {

/// The first way, whoever's it is, that has left a quest behind.
Row<User_Quest_Main> GetUserQuest(int questId);
/// A partner's story waits at its end.
bool IsLastUserQuest(MainMemberId partner);
/// How far the player has come in any story: the last chapter, 9, once he has read one to its end.
int GetMostHighChapterId();
/// The last chapter that was read to its end on one of these ways; 0 for none, and for the introduction.
int CheckLastEpisodeClear(const Rows<User_Quest>& read, const Rows<User_Quest_Main>& ways);

}  // namespace DataAccess

/// What an event's quest asks of who dares it; all 0 for one that there isn't.
struct EventTmpData {
  int quest_id = 0, stage_id = 0, difficulty = 0, lv = 0, vit = 0, attr = 0;

  static EventTmpData Find(int questId);
};

/// Quests of a weekday, or for training.
struct SpecialData : EventDataBannerBase {
  enum class SpecialCategory { NONE = -1, WEEKLY = 7, TRAINING = 8 };

  std::vector<int> questIDList;
};

/// Where a story leads back that was begun on a quest page. Stories that StoryStart opens know it by themselves.
namespace QuestParams {

inline std::string questScene = "QuestTop";
void ReturnQuest(BaseContentPage& page, std::any args = {});

}  // namespace QuestParams
}  // namespace Zeph::Quest
