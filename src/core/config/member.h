#pragma once

#include "core/config/novel.h"
#include "engine/base/geometry.h"

/// Partners.
namespace Zeph::GameConfig::Member {

inline constexpr const char* SUB_ATTRIBUTE_LAW = "L";
inline constexpr const char* SUB_ATTRIBUTE_CHAOS = "C";

inline constexpr engine::Color OVERLIMIT_FIRST_COLOR{0, 1, 0.23529412f, 1};
inline constexpr engine::Color OVERLIMIT_SECOND_COLOR{0, 0.29411766f, 1, 1};
inline constexpr engine::Color OVERLIMIT_THIRD_COLOR{1, 0.50980395f, 0, 1};
inline constexpr engine::Color OVERLIMIT_FINAL_COLOR{1, 0, 0, 1};

/// How many more partners the player can keep for one stone.
inline constexpr int INCREASE_1_STONE = 5;
inline constexpr int MEMBER_LIMIT_COUNT_MAX = 400;
inline constexpr int OVERLIMIT_MAX = 4;
inline constexpr int OVERLIMIT_SECRET_UNLOCK_COUNT = 2;
inline constexpr int OVERLIMIT_UP_LEVEL = 5;
inline constexpr int SKILL_LEVEL_MAX = 5;
inline constexpr int SKILL_LEVEL_MAX_UPGRADE = 10;
inline constexpr int SKILL_UP_RATE_MAX = 100;
inline constexpr int SCENARIO_RELEASE_USE_AMOUNT = 1;

inline constexpr const char* LABEL_MEMBER_COUNT = "{0}/{1}";
inline constexpr const char* LABEL_MEMBER_COUNT_OVER_COLOR = "<color=#EA1515FF>{0}</color>";
inline constexpr const char* LABEL_MEMBER_COUNT_MAX_COLOR = "<color=#ff3f5aff>{0}</color>";

enum class Category {
  PARTNER = 1,
  TRAINING = 2,
  UPGRADE_1 = 3,
  UPGRADE_2 = 4,
  GOLD = 5,
  SKILL_UP = 6,
  OVER_LIMIT = 7,
};
enum class Attribute { R = 1, B = 2, G = 3, Y = 4, M = 5 };
enum class SubAttribute { N = 0, A = 1 };
enum class NovelStatus { Normal = 1, Law = 2, ReleaseLaw = 3, Chaos = 4, ReleaseChaos = 5 };
using NovelType = Novel::NovelType;
enum class StarType { Normal = 0, Silver = 1, Gold = 2, Rainbow = 3 };

}  // namespace Zeph::GameConfig::Member

namespace Zeph::GameConfig::Partner {
inline constexpr const char* IMAGE_FOLDER_NAME = "partner";
}

namespace Zeph::GameConfig::Deck {
inline constexpr int COUNT = 10;
/// Partners in one deck.
inline constexpr int MEMBER_COUNT = 5;
}  // namespace Zeph::GameConfig::Deck
