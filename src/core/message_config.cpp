/*
 * Builds the question shown when stones run short; it is a function because the item's name is
 * looked up at each call.
 */
#include "core/message_config.h"

#include "core/util_string.h"
#include "data/item_data.h"

namespace Zeph::MessageConfig::Shop {

std::string ShortageStone() {
  return UtilString::Format("{0}が不足しています。\n購入しますか？",
                            ItemData::GetName(ItemData::Category::TotalStone, 0));
}

}  // namespace Zeph::MessageConfig::Shop
