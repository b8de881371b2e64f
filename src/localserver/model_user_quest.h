#pragma once

#include "data/tables/user.h"
#include "localserver/dao_base.h"

namespace Zeph {

/// The quests that the player has reached, and how often he read each to its end.
class ModelUserQuest : public DAOTable<User_Quest> {
 public:
  ModelUserQuest() : DAOTable("user_quest") {}

  /// Unless the quest is there already; 0 is none.
  void Insert(int questId, int clearNum) const;
  void IncrClearNum(int questId) const;
};

}  // namespace Zeph
