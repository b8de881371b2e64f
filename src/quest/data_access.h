#pragma once

#include <string>
#include <vector>

#include "data/records/rows.h"

namespace Zeph {
struct User_Quest_Main;
}

/// What the screens show of the main stories. Every question reads the tables as they are at that moment.
namespace Zeph::Quest {

// Kinds of ids that all look like numbers.

/// Whose main story: 1, 2, 3 ...
enum class MainMemberId : int {};
/// A partner's card: eight digits.
enum class MemberId : int {};

/// A partner of the main stories, as he is offered.
struct CharaSelectData {
  /// Another's story that has to be read to an end before.
  struct Condition {
    std::string name;
    bool isCleared = false;
  };

  MainMemberId main_member_id{};
  MemberId member_id{};
  std::string name;
  std::vector<Condition> conditions;
  /// His own story was read to an end.
  bool isClear = false;

  bool IsOpen() const;
};

/// A chapter of a main story that can be read again.
struct ChapterData {
  int chapterID = 0;
  std::string chapterName{};
  MainMemberId memberID{};
  /// It ends in several ways, and the player knows one of them.
  bool isBranchScene = false;
};

/// An episode of a chapter.
struct TaleData {
  int chapterID = 0;
  int taleID = 0;
  std::string taleName;
  int stageID = 0;
  MainMemberId memberID{};
};

namespace DataAccess {

/// All partners, in their order.
std::vector<CharaSelectData> GetMainCharaSelectData();
/// Those whose stories the player has, in the order of his table.
std::vector<CharaSelectData> GetCharaSelectData();

/// None before the player has ever begun.
Row<User_Quest_Main> GetQuestMain(MainMemberId partner);
/// Whether a quest was read to its end.
bool IsClear(int questId);

/// "第1章"; the first and the last one have names of their own.
std::string GetChapterName(int chapterId);
/// The endings that the player has reached: 11 the bad one, 12 the normal one, 13 the happy one.
std::vector<int> GetClearedBranch(MainMemberId partner);
/// Chapters of which the player has read something.
std::vector<ChapterData> GetChapterList(MainMemberId partner);
/// What he has read of a chapter; of its endings all that he has reached, or only one.
std::vector<TaleData> GetTaleList(MainMemberId partner, int chapterId, int stageCategory = 0);

}  // namespace DataAccess
}  // namespace Zeph::Quest
