#include "localserver/model_user_quest.h"

namespace Zeph {

void ModelUserQuest::Insert(int questId, int clearNum) const {
  if (questId == 0 || !Read("WHERE quest_id = ?", {questId}).empty()) return;
  Write("INSERT INTO user_quest (quest_id, clear_num) VALUES (?, ?)", {questId, clearNum});
}

void ModelUserQuest::IncrClearNum(int questId) const {
  Insert(questId, 0);
  Write("UPDATE user_quest SET clear_num = clear_num + 1 WHERE quest_id = ?", {questId});
}

}  // namespace Zeph
