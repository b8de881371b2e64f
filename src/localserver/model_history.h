#pragma once

#include <vector>

#include "data/tables/history.h"
#include "localserver/dao_base.h"

namespace Zeph {

/// Which options of a choice were ever taken, in any round.
class ModelHistoryNovel : public DAOTable<History_Novel> {
 public:
  explicit ModelHistoryNovel(int stage) : DAOTable("history_novel"), stageId(stage) {}

  /// Options count from 1.
  void Set(int novelSelectId, int selection) const;
  /// For each question up to the last of these choices, a list of the options taken: empty where there were none,
  /// or where the story has no such question. Without any history there are no lists, either.
  std::vector<std::vector<int>> GetBeforeSelected(const std::vector<int>& novelSelectIds) const;

 private:
  int stageId;
};

/// Every choice in a main story, and what it did to the likeability. A choice 0 says that the stage was read.
class ModelHistoryQuestMain : public DAOTable<History_Quest_Main> {
 public:
  ModelHistoryQuestMain() : DAOTable("history_quest_main") {}

  void Insert(const History_Quest_Main& row) const;
  /// What was chosen in a round, or else in the latest one that has an answer. 0: never chosen.
  int GetSelection(int novelSelectId, int round) const;
};

/// Every choice in a partner's own story.
class ModelHistoryQuestMember : public DAOTable<History_Quest_Member> {
 public:
  ModelHistoryQuestMember() : DAOTable("history_quest_member") {}

  void Insert(const History_Quest_Member& row) const;
  /// The first answer that was ever given. 0: none yet.
  int GetSelection(int novelSelectId) const;
};

}  // namespace Zeph
