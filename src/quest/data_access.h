#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "data/records/rows.h"

namespace Zeph {
struct User_Member;
struct User_Quest_Main;
struct m_Main_Member;
struct m_Member;
struct m_Quest_Stage;
}  // namespace Zeph

/// What the screens show of the main stories. Nothing is cached: every call reads the tables.
namespace Zeph::Quest {

// Ids of different kinds, with types of their own so that they can't be mixed up.

/// The number of a partner's main story: 1, 2, 3 ...
enum class MainMemberId : int {};
/// A partner's card: eight digits.
enum class MemberId : int {};

/// A partner of the main stories, as the player can choose him.
struct CharaSelectData {
  /// Another partner's story, which has to be read to an end first.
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

// Look-ups; none when there is no such row.

Row<m_Member> GetChara(MemberId card);
Row<User_Member> GetUserChara(uint64_t userMemberId);
Row<m_Main_Member> GetMainChara(MainMemberId partner);
/// Whose main story the player is in.
Row<m_Main_Member> GetActiveMainChara();
/// The first stage of a quest.
Row<m_Quest_Stage> GetStage(int questId);
/// Its number, or 0.
int GetStageId(int questId);

/// All partners, in their order; without one by their numbers.
std::vector<CharaSelectData> GetMainCharaSelectData();
/// The partners whose main stories the player has, in the order of User_Quest_Main.
std::vector<CharaSelectData> GetCharaSelectData();

/// How far the player is in this story; none before the player has begun the game.
Row<User_Quest_Main> GetQuestMain(MainMemberId partner);
/// Whether a quest was read to its end.
bool IsClear(int questId);

/// "第1章"; the first and the last one have names of their own.
std::string GetChapterName(int chapterId);
// Whether the player has reached this ending with a partner.
bool IsClearBad(MainMemberId partner);
bool IsClearNormal(MainMemberId partner);
bool IsClearHappy(MainMemberId partner);
/// The endings that the player has reached: 11 the bad one, 12 the normal one, 13 the happy one.
std::vector<int> GetClearedBranch(MainMemberId partner);
/// Whether lists show a stage: an ending only after the player has reached it, a fight never.
bool CanAddToData(const m_Quest_Stage& stage, MainMemberId partner);
/// Chapters of which the player has read something.
std::vector<ChapterData> GetChapterList(MainMemberId partner);
/// The episodes of a chapter that the player has read. With a stage category only those of that ending.
std::vector<TaleData> GetTaleList(MainMemberId partner, int chapterId, int stageCategory = 0);

}  // namespace DataAccess
}  // namespace Zeph::Quest
