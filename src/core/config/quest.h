#pragma once

/// Quests, as the tables number their kinds, and how the main stories end.
namespace Zeph::GameConfig::Quest {

enum class Category {
  Main = 1,
  Free = 2,
  Challenge = 3,
  Partner = 4,
  Relation = 5,
  Community = 6,
  Dow = 7,
  Training = 8,
  Scenario = 9,
  Prologue = 10,
  Tutorial = 99,
};

/// What a stage of a quest is.
enum StageCategory { Novel = 10, BadEnd = 11, NormalEnd = 12, HappyEnd = 13, Prologue = 14, Battle = 20 };

/// The quests that open the seasons: the partners' pages ask for these very ones.
inline constexpr int SUMMER_PROLOGUE = 1911011000;
inline constexpr int WINTER_PROLOGUE = 1913008000;

/// By these ids the players' files know what was answered: the story, and the question's number. It keeps that for
/// good, also when another one has gone from the story.
constexpr int ChoiceId(int novelId, int question) { return novelId % 200'000'000 * 10 + question; }
constexpr int QuestionOf(int novelSelectId) { return novelSelectId % 10; }

/// Answers change the likeability, between 0 and this limit, and some give a key.
inline constexpr int LIMIT_LIKEABILITY = 100;
/// With less likeability than this a main story ends badly.
inline constexpr int BAD_LIKEABILITY = 30;

/// `wantedKeys` lead to the partner's happy ending.
constexpr StageCategory EndingFor(int likeability, int keys, int wantedKeys) {
  if (likeability < BAD_LIKEABILITY) return BadEnd;
  return keys < wantedKeys ? NormalEnd : HappyEnd;
}

}  // namespace Zeph::GameConfig::Quest

namespace Zeph::GameConfig::Enemy {
enum class Attribute { None = 0, R = 1, B = 2, G = 3, Y = 4, M = 5 };
}
