#pragma once

#include <string>

#include "core/engine.h"

/// Names, units, icons and amounts of items, for shops, rewards and lists.
namespace Zeph::ItemData {

/// The numbers stand in tables and answers.
enum class Category {
  None = -1,
  StaminaItem = 1,
  StoryKey = 4,
  CommuMaterial = 5,
  ItemExTicket = 6,
  GachaTicket = 7,
  StrengtheningKey = 8,
  ScenarioRelease = 9,
  TotalStone = 49,  // both of the next two
  CompensationStone = 50,
  GratisStone = 51,
  Money = 52,
  FCoin = 53,
  RingPiece = 55,
  Orb = 56,
  StillPiece = 57,
  Partner = 58,
  EventItem = 100,
};

/// Items that the game knows by their id.
enum Id {
  NONE = -1,
  HERB = 1,
  BOOK_KEY = 6,
  MATERIAL = 7,
  PARTNER_TICKET3 = 8,
  PARTNER_TICKET4 = 9,
  PARTNER_TICKET5 = 10,
  GACHA_TICKET = 11,
  STRENGTHENING_KEY = 12,
  PRE_REGISTER_TICKET = 13,
  SCENARIO_RELEASE_LOW = 14,
  SCENARIO_RELEASE_HIGH = 15,
};

/// None for a number that stands for nothing.
Category GetCategory(int itemCategory);
/// Of an item that the game knows by its id; None for any other.
Category GetCategoryOfItem(int id);
// These two don't know the category 9, the keys to other routes: it gives None.
Category ConvertCategoryFromInt(int itemCategory);
int ConvertIntFromCategory(Category category);

std::string GetName(Category category, int id);
/// The counter word after an amount: 枚, 個...
std::string GetUnit(Category category, int id);
/// How many the player has.
int GetNumber(Category category, int id);
/// The resource name of the icon; empty for partners, who have pictures of their own.
std::string GetSpritePath(Category category, int id);

inline std::string GetName(int category, int id) { return GetName(GetCategory(category), id); }
inline std::string GetUnit(int category, int id) { return GetUnit(GetCategory(category), id); }
inline int GetNumber(int category, int id) { return GetNumber(GetCategory(category), id); }

/// The amounts are always those of the player's tables: there is nothing to wait for.
inline void Reload(const Action& callback) { Run(callback); }

}  // namespace Zeph::ItemData

namespace Zeph::MessageConfig::Shop {
/// For a price above the player's stones.
std::string ShortageStone();
}  // namespace Zeph::MessageConfig::Shop
