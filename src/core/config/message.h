#pragma once

/// How the tables of voice lines sort their lines.
namespace Zeph::GameConfig::AssetMessage {

enum class CategoryHome {
  MORNING = 1001,
  NOON = 1002,
  NIGHT = 1003,
  TAP_MORNING = 2001,
  TAP_NOON = 2002,
  TAP_NIGHT = 2003,
  TAP_COMMON = 2004,
};
enum class CategoryPuzzle {
  PUZZLE_NICE = 1001,
  PUZZLE_GREAT = 1002,
  PUZZLE_EXCELLENT = 1003,
  PUZZLE_CLEAR = 1101,
  PUZZLE_IP_BOMB = 1201,
  PUZZLE_START = 2001,
  PUZZLE_RESULT = 3001,
  PUZZLE_ATTACK = 4001,
  PUZZLE_DAMAGE = 5001,
  PUZZLE_HEAL = 6001,
  PUZZLE_SKILL = 7001,
  PUZZLE_FEVER = 8001,
  PUZZLE_TURN_END = 9001,
};
enum class CategoryPartner {
  PARTNER_TOP = 1001,
  FIRST_GET = 1101,
  PARTNER_FORMATION = 2001,
  WELCOME_PARTY = 3001,
  FRIEND = 4001,
  SECRET = 5001,
  PARTNER_DETAIL = 6001,
  LEVEL_UP = 7001,
  LAW_CHAOS = 8001,
  FAREWELL = 9001,
};
enum class CategoryLogin {
  LOGIN_BONUS_BEFORE = 1001,
  LOGIN_BONUS_AFTER = 1002,
  EVENT_LOGIN_BONUS_BEFORE = 2001,
  EVENT_LOGIN_BONUS_AFTER = 2002,
};
enum class CategoryMission { BEGINNER = 1001 };
enum class CategoryStill { STILL = 1001 };

/// On which routes a line is spoken.
enum class UseType {
  Normal = 1,
  Law = 2,
  Chaos = 3,
  All = 4,
  NormalAndLaw = 5,
  NormalAndChaos = 6,
  LawAndChaos = 7,
};

}  // namespace Zeph::GameConfig::AssetMessage
