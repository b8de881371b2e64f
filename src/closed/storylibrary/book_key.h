#pragma once

namespace Zeph::Quest {

/// An item that opens stories, and how many the player has.
struct BookKey {
  int itemID = 0, amount = 0;
};

namespace DataAccess {

BookKey GetBookKeyAmount();

}  // namespace DataAccess
}  // namespace Zeph::Quest
