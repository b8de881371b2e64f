/*
 * Fills a reusable row for an item on sale and passes taps on to the action that came with the
 * data. Awake binds both buttons once, and SetData may then run any number of times, since the
 * handler looks up the current data only when a tap arrives.
 */
#include "closed/shop/item_list_view_sell_product.h"

#include "data/item_data.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "engine/widgets/image.h"
#include "engine/widgets/label.h"
#include "ui/input/ui_click_extension.h"
#include "ui/lists/row_picture.h"
#include "ui/lists/scroll_list_controller.h"

namespace Zeph::ItemListView {
namespace {

const Kind<ItemListViewSellProduct> kind("ItemListViewSellProduct");

}  // namespace

void ItemListViewSellProduct::Wire(Wires& w) {
  w(icon, "icon")(imageText, "imageText")(itemName, "itemName")(detail, "detail")(num, "num");
  w(buttonItem, "buttonItem")(buttonStone, "buttonStone");
}

void ItemListViewSellProduct::Awake() {
  for (const auto& button : {buttonItem, buttonStone}) {
    OnEveryTap(*button, *this, [this] {
      const auto tapped = data;  // the row may serve another item by the end
      // The copy also keeps the action alive while it runs, even if it causes SetData to replace
      // the row's data. Without an action a tap does nothing.
      if (tapped.btnAction) tapped.btnAction(tapped);
    });
  }
}

void ItemListViewSellProduct::SetData(const ItemListViewSellProductData& next) {
  using Data = ItemListViewSellProductData;
  data = next;
  icon->Show(ItemData::GetSpritePath(ItemData::GetCategory(data.item_category), data.itemId));
  imageText->SetSprite(data.imageText);
  itemName->SetText(data.itemName);
  detail->SetText(data.detail);
  num->SetText("所持数:" + data.num);
  node->GetOrAdd<ListRow>().SlideIn();
  // STONE beats ITEM: a status of 6 has both bits and shows only the stone button. The item button
  // needs an action as well, the stone button does not.
  const bool isForStones = data.btnStatus & Data::STONE;
  buttonStone->node->SetActive(isForStones);
  buttonItem->node->SetActive(!isForStones && data.btnStatus & Data::ITEM && data.btnAction);
  // They can be pressed all the same.
  const bool isGrey = data.btnStatus & Data::GREY;
  for (const auto& button : {buttonItem, buttonStone}) button->SetDimmed(isGrey, isGrey);
}

}  // namespace Zeph::ItemListView
