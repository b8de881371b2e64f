/*
 * Fills one row of the shop from an offer and its item. It only displays: the tap on btnBuy is
 * bound by the page that creates the row. The count held and the price are written as they are
 * when Initialize runs, and a later change needs another call.
 */
#include "closed/shop/shop_item_data_view.h"

#include <string>

#include "core/util_string.h"
#include "data/item_data.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "engine/widgets/label.h"
#include "ui/lists/row_picture.h"

namespace Zeph::Shop {
namespace {

const Kind<ShopItemDataView> kind("ShopItemDataView");

}  // namespace

void ShopItemDataView::Wire(Wires& w) {
  w(txtItemName, "txtItemName")(txtItemAbout, "txtItemAbout")(txtHavingItem, "txtHavingItem");
  w(imgItemIcon, "imgItemIcon")(imgStoneIcon, "imgStoneIcon")(btnBuy, "btnBuy");
}

void ShopItemDataView::Initialize(const ShopItemData& data) {
  const m_Item& item = data.mstItem;
  txtItemName->SetText(item.name);
  txtItemAbout->SetText(item.about);
  // Set both ways, so a row filled again with an item that has a description shows it once more.
  txtItemAbout->node->SetActive(!item.about.empty());
  txtHavingItem->SetText(UtilString::Format("所持：{0}{1}", ItemData::GetNumber(item.item_category, item.item_id),
                                            ItemData::GetUnit(item.item_category, item.item_id)));
  // The unit comes from the category that pays, not from the item sold; 0 is passed as its id, as
  // in the page's check of the stones held.
  btnBuy->SetText(std::to_string(data.mstShop.stone_num) + ItemData::GetUnit(data.mstShop.stone_category, 0));
  const std::string icon = ItemData::GetSpritePath(ItemData::GetCategory(item.item_category), item.item_id);
  imgItemIcon->Show(icon);
  imgStoneIcon->Show(icon);
}

}  // namespace Zeph::Shop
