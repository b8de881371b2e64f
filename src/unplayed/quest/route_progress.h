#pragma once

#include <optional>
#include <string>
#include <vector>

#include "closed/home/event_data.h"
#include "quest/data_access.h"
#include "ui/system/base_content_page.h"

namespace Zeph {
struct User_Quest;
}  // namespace Zeph

/// What no page asks about the main stories and the quests beside them.
namespace Zeph::Quest {

namespace DataAccess {

/// The first main story, of any partner, in which the player has passed this quest.
Row<User_Quest_Main> GetUserQuest(int questId);
/// Whether a partner's story has come to its last quest.
bool IsLastUserQuest(MainMemberId partner);
/// How far the player has come in any story: the last chapter, 9, once he has read one to its end.
int GetMostHighChapterId();
/// The last chapter that was read to its end on one of these ways; 0 for none, and for the introduction.
int CheckLastEpisodeClear(const Rows<User_Quest>& read, const Rows<User_Quest_Main>& ways);
/// The same on the player's own ways.
int GetMaxValueOfClearedStage();
/// The quest with which a partner's story begins; 0 without one.
int GetQuestIdByMemberId(MainMemberId partner);
/// The work to whose map a way has led; 0 without one.
int GetActiveIpID(const User_Quest_Main& way);

}  // namespace DataAccess

/// The level and stamina that an event's quest needs; all 0 for an unknown quest.
struct EventTmpData {
  int quest_id = 0, stage_id = 0, difficulty = 0, lv = 0, vit = 0, attr = 0;

  static EventTmpData Find(int questId);
};

/// Quests of a weekday, or for training.
struct SpecialData : GameEvent::EventData {
  enum class SpecialCategory { NONE = -1, WEEKLY = 7, TRAINING = 8 };

  std::vector<int> questIDList;

  /// "終了まで残り2日"; once it is over no minute is left.
  std::string GetDiffTime() const;
};

/// The special quests that are open; none until a server has told of them.
inline std::optional<std::vector<SpecialData>> eventDataList;
/// Whether the page "QuestFreeRenewal" has been opened and could begin one.
bool isAbleExec();

/// Where a story that was begun on a quest page leads back. Stories opened through StoryStart don't need it.
namespace QuestParams {

inline std::string questScene = "QuestTop";
void ReturnQuest(BaseContentPage& page, std::any args = {});

}  // namespace QuestParams
}  // namespace Zeph::Quest
