/*
 * Wires an item's picture and category. The category goes through an int, which GetCategory turns
 * back into the enum after the wiring.
 */
#include "unplayed/widgets/item_display.h"

#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/image.h"

namespace Zeph {
namespace {

const Kind<ItemDisplay> kind("ItemDisplay");

}  // namespace

void ItemDisplay::Wire(Wires& w) {
  int category = static_cast<int>(itemCategory);
  w(itemImage, "itemImage").Set(category, "itemCategory");
  itemCategory = ItemData::GetCategory(category);
}

}  // namespace Zeph
