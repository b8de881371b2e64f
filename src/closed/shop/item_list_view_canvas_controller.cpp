/*
 * Lists what the player holds, one row for each item that can be described. SetDataList goes
 * through the user's item rows, Describe turns each into display data from the master table or
 * from ItemData, and the scroll list gets the result together with Draw, which fills a row from
 * one entry. The data is gathered once, when the page starts.
 */
#include "closed/shop/item_list_view_canvas_controller.h"

#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "data/item_data.h"
#include "data/master_data_pack.h"
#include "data/packs.h"
#include "data/user_data_pack.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/label.h"
#include "ui/lists/row_picture.h"
#include "ui/lists/scroll_list_controller.h"

namespace Zeph::ItemListView {
namespace {

const Kind<ItemListViewController> kind("ItemListViewController");

struct ItemListViewProductData {
  std::string icon, itemName, detail, num;
};

/// Three places: the numbers stand below each other.
std::string AmountText(int amount) {
  const std::string digits = std::to_string(amount);
  // The size is compared before subtracting, because it is unsigned and a number of four digits
  // would wrap round to a huge padding. 7 gets two spaces, 42 gets one, 1234 gets none.
  return "×" + std::string(digits.size() < 3 ? 3 - digits.size() : 0, ' ') + digits;
}

/// What the tables don't tell, the game may know by the item's id. None: nobody can say what it is.
std::optional<ItemListViewProductData> Describe(const User_Item& held) {
  const auto item = Master().m_item.Find(&m_Item::item_id, held.item_id);
  // The table's category wins; the id alone decides only when the table has no such item.
  const auto category =
      item ? ItemData::GetCategory(item->item_category) : ItemData::GetCategoryOfItem(held.item_id);
  // An item with a row in the table is kept even if its category comes out as None.
  if (!item && category == ItemData::Category::None) return {};
  return ItemListViewProductData{.icon = ItemData::GetSpritePath(category, held.item_id),
                                 .itemName = item ? item->name : ItemData::GetName(category, held.item_id),
                                 .detail = item ? item->about : "",
                                 .num = AmountText(held.amount)};
}

void Draw(ListRow& row, const ItemListViewProductData& item) {
  row.Part<RowPicture>("icon").Show(item.icon);
  row.Part<Label>("itemName").SetText(item.itemName);
  row.Part<Label>("detail").SetText(item.detail);
  // An item missing from the table has an empty detail, so its label is hidden. Rows are drawn
  // from changing data, so this must be set both ways.
  row.Part<Node>("detail").SetActive(!item.detail.empty());
  row.Part<Label>("num").SetText(item.num);
}

}  // namespace

void ItemListViewController::Wire(Wires& w) {
  w(scrollController, "scrollController")(itemNoneMessage, "itemNoneMessage");
}

void ItemListViewController::OnStart() { SetDataList(); }

void ItemListViewController::SetDataList() {
  const Rows<User_Item>& held = User().user_item;
  // This looks at the rows, not at the amounts: a player whose rows all stand at 0 gets an empty
  // list without the message.
  itemNoneMessage->SetActive(held.empty());
  std::vector<ItemListViewProductData> items;
  for (const User_Item& item : held) {
    if (item.amount == 0) continue;
    if (auto row = Describe(item)) items.push_back(std::move(*row));
  }
  scrollController->SetDataList(std::move(items), Draw);
}

}  // namespace Zeph::ItemListView
