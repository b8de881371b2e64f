#pragma once

#include <string>

#include "data/tables/user.h"
#include "localserver/dao_base.h"

namespace Zeph {

/// Where the player stands in the main story of each main partner. One of the stories is the current one.
class ModelUserQuestMain : public DAOTable<User_Quest_Main> {
 public:
  explicit ModelUserQuestMain(int mainMember);
  /// The row of the current story. Without a current story the object stands for nobody.
  static ModelUserQuestMain Active();

  Row<User_Quest_Main> GetRowByMainMemberId(int id) const;
  Row<User_Quest_Main> GetRow() const { return GetRowByMainMemberId(mainMemberId); }
  /// How many times the story has begun; 0 for nobody.
  int GetRound() const;

  /// A new player's rows: every story waits at its beginning, and that of the first partner is current.
  void CreateDefaultData() const;
  /// Adds the rows of partners who came after the player had begun.
  void AddMissing() const;
  /// Makes a story the current one. Throws when the partner has none.
  void ChangeActiveFlag(int id, int flg) const;

  /// Makes the story's first quest the active one.
  void SetFirstQuest() const;
  /// Goes on to the quest after the active one, and answers which that is: 0 after the last.
  int SetNextQuestId(int id) const;
  /// Goes on to the quest after another one.
  int SetTargetNextQuestId(int targetQuestId) const;

  /// Adds one key, however many a choice gives.
  void SetHappyKey(int happyKey) const;
  /// The sum stays between 0 and the limit.
  void AddLikeability(int likeability) const;

  // Each ending that was ever reached is noted.
  void SetEndingHappy() const { Change("clear_happy_flg = 1"); }
  void SetEndingNormal() const { Change("clear_normal_flg = 1"); }
  void SetEndingBad() const { Change("clear_bad_flg = 1"); }
  void IncrClearNum() const { Change("clear_num = clear_num + 1"); }
  /// The round is over, and the next one waits for its first quest.
  void Reset() const;

 private:
  void UpdateActiveQuestId(int id, int questId) const;
  void Change(const std::string& changes, SqlValues values = {}) const;

  int mainMemberId;
};

}  // namespace Zeph
