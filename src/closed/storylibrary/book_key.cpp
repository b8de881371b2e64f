/*
 * Looks through the item table in its own order and returns the first StoryKey item for which the
 * player has a row, even one with amount 0; without such a row, both numbers are 0.
 */
#include "closed/storylibrary/book_key.h"

#include "data/item_data.h"
#include "data/master_data_pack.h"
#include "data/user_data_pack.h"
#include "game/game_manager.h"

namespace Zeph::Quest::DataAccess {

BookKey GetBookKeyAmount() {
  const GameManager& game = *GameManager::Instance();
  for (const m_Item& item : game.master->m_item) {
    if (ItemData::GetCategory(item.item_category) != ItemData::Category::StoryKey) continue;
    if (const auto owned = game.user->user_item.Find(&User_Item::item_id, item.item_id)) {
      return {owned->item_id, owned->amount};
    }
  }
  return {};
}

}  // namespace Zeph::Quest::DataAccess
