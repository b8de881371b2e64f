#pragma once

namespace Zeph::Quest {

/// What opens a story; 0 and 0 for who has none.
struct BookKey {
  int itemID = 0, amount = 0;
};

namespace DataAccess {

BookKey GetBookKeyAmount();

}  // namespace DataAccess
}  // namespace Zeph::Quest
