#pragma once

/// How the tables of voice lines sort their lines.
namespace Zeph::GameConfig::AssetMessage {

/// Who speaks for the game itself, at the title and in the options: a number without a card.
inline constexpr int NAVIGATOR = 10109000;

enum class CategoryHome {
  MORNING = 1001,
  NOON = 1002,
  NIGHT = 1003,
  TAP_MORNING = 2001,
  TAP_NOON = 2002,
  TAP_NIGHT = 2003,
  TAP_COMMON = 2004,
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
