#pragma once

/// The kinds of quests, as the tables number them.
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
  Tutorial = 99,
};

/// What a stage of a quest is.
enum StageCategory { Novel = 10, BadEnd = 11, NormalEnd = 12, HappyEnd = 13, Prologue = 14, Battle = 20 };

}  // namespace Zeph::GameConfig::Quest

namespace Zeph::GameConfig::Enemy {
enum class Attribute { None = 0, R = 1, B = 2, G = 3, Y = 4, M = 5 };
}
