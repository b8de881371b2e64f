#pragma once

#include "data/tables/user.h"
#include "localserver/dao_base.h"

namespace Zeph {

/// The quests that the player has reached, and how often he read each to its end.
class ModelUserQuest : public DAOTable<User_Quest> {
 public:
  ModelUserQuest() : DAOTable("user_quest") {}

  /// Adds a quest, unless it is there already. The id 0 does nothing.
  void Insert(int questId, int clearNum) const;
  void IncrClearNum(int questId) const;
};

}  // namespace Zeph
