#pragma once

#include "core/config/novel.h"
#include "engine/base/geometry.h"

/// Partners.
namespace Zeph::GameConfig::Member {

inline constexpr const char* SUB_ATTRIBUTE_LAW = "L";
inline constexpr const char* SUB_ATTRIBUTE_CHAOS = "C";

/// How many more partners the player can keep for one stone.
inline constexpr int INCREASE_1_STONE = 5;
inline constexpr int MEMBER_LIMIT_COUNT_MAX = 400;
inline constexpr int OVERLIMIT_MAX = 4;
inline constexpr int OVERLIMIT_UP_LEVEL = 5;
inline constexpr int SKILL_LEVEL_MAX = 5;
inline constexpr int SKILL_LEVEL_MAX_UPGRADE = 10;

inline constexpr const char* LABEL_MEMBER_COUNT = "{0}/{1}";
inline constexpr const char* LABEL_MEMBER_COUNT_OVER_COLOR = "<color=#EA1515FF>{0}</color>";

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

/// The digit by which cards and icons know a main partner. They come in pairs: 3 stands for partner 1, and 1 for
/// partner 3. So it also answers whom a digit means.
constexpr int DigitOf(int mainMember) {
  constexpr int digits[] = {3, 5, 1, 4, 2};
  return mainMember >= 1 && mainMember <= 5 ? digits[mainMember - 1] : mainMember;
}

/// What the digits of a card's id say: whose it is, and which.
struct CardId {
  constexpr explicit CardId(int id) : form(id % 10), season(id / 10 % 10), person(id / 1000 % 10) {}

  constexpr int MainMember() const { return DigitOf(person); }

  int form;    // 1: awakened
  int season;  // 0: none, 1 and 2: summer, 3: winter
  int person;  // whose: DigitOf a main partner
};

/// The cards of the seasons are there from the start; the others come with the endings of the main stories.
constexpr bool EverybodyHas(int memberId) {
  const CardId id(memberId);
  return id.form == 0 && id.season != 0;
}

}  // namespace Zeph::GameConfig::Member
