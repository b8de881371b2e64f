/*
 * Looks up what the game shows about an item from its category and its id. Each question first
 * tries what the whole category shares and falls back to the single item: fixed tickets, the
 * master tables or a pattern for the icon's name. Amounts come from elsewhere, namely the stone
 * counts of the request library and the player's own tables. Missing entries and rows give empty
 * texts or zero, not errors.
 */
#include "data/item_data.h"

#include <map>
#include <optional>

#include "core/util_string.h"
#include "data/master_data_pack.h"
#include "data/packs.h"
#include "data/user_data_pack.h"
#include "net/game_lib_data.h"
#include "net/requests.h"

namespace Zeph::ItemData {
namespace {

/// What all items of a category have in common. What is missing depends on the item.
struct Common {
  // Empty and missing differ: Money has the unit "", which is shown as no unit, while a missing
  // one falls back to a counter word.
  std::optional<std::string> name, unit, icon;
};

// Also the list of numbers that GetCategory accepts. That is why EventItem is here although its
// items share nothing.
const std::map<Category, Common> categories{
    {Category::StaminaItem, {{}, {}, "item_category_031"}},
    {Category::StoryKey, {"ブックキー", {}, "item_category_007"}},
    {Category::CommuMaterial, {{}, {}, "item_category_030"}},
    {Category::ItemExTicket, {{}, "枚", {}}},
    {Category::GachaTicket, {{}, "枚", "item_category_002"}},
    {Category::StrengtheningKey, {{}, {}, "item_category_032"}},
    {Category::ScenarioRelease, {"アナザーストーリーキー", {}, {}}},
    {Category::TotalStone, {"ベラムストーン", {}, "item_category_004"}},
    {Category::CompensationStone, {"ベラムストーン", {}, "item_category_004"}},
    {Category::GratisStone, {"ベラムストーン", {}, "item_category_003"}},
    {Category::Money, {"コイン", "", "item_category_005"}},
    {Category::FCoin, {"フレンドポイント", "Pt", "item_category_006"}},
    {Category::RingPiece, {"メモリーピース", "枚", "item_category_001"}},
    {Category::Orb, {"オーブ", {}, "item_category_001"}},
    {Category::StillPiece, {{}, {}, "item_category_001"}},
    {Category::Partner, {{}, "人", {}}},
    {Category::EventItem, {}},
};

const Common& CommonOf(Category category) {
  // Static, because a reference to it is returned.
  static const Common nothing;
  const auto found = categories.find(category);
  return found == categories.end() ? nothing : found->second;
}

// Every entry needs a name and an icon: GetName and IconOf read both without asking whether they
// are there.
const std::map<int, Common> tickets{
    {PARTNER_TICKET3, {"☆３パートナー交換チケット", {}, "item_category_026"}},
    {PARTNER_TICKET4, {"☆４パートナー交換チケット", {}, "item_category_025"}},
    {PARTNER_TICKET5, {"☆５パートナー交換チケット", {}, "item_category_024"}},
    {PRE_REGISTER_TICKET, {"事前登録特典チケット", {}, "item_category_033"}},
};

template <class T>
std::string NameIn(const Rows<T>& items, int id) {
  // Find gives an empty row for an unknown id, which becomes an empty name.
  const Row<T> item = items.Find(&T::item_id, id);
  return item ? item->name : "";
}

std::string IconOf(Category category, int id) {
  // Id 7 gives "event/item_category_007".
  if (category == Category::EventItem) return UtilString::Format("event/item_category_{0:D3}", id);
  if (category == Category::ItemExTicket) return tickets.contains(id) ? *tickets.at(id).icon : "";
  if (category == Category::ScenarioRelease) {
    return id == SCENARIO_RELEASE_LOW    ? "item_category_034"
           : id == SCENARIO_RELEASE_HIGH ? "item_category_035"
                                         : "";
  }
  // Id 12 gives "item_id_012"; 0 stands for no item.
  return id == 0 ? "" : UtilString::Format("item_id_{0:D3}", id);
}

}  // namespace

Category GetCategory(int itemCategory) {
  const auto category = static_cast<Category>(itemCategory);
  // The cast alone takes any number, so the table decides whether it means something.
  return categories.contains(category) ? category : Category::None;
}

Category GetCategoryOfItem(int id) {
  // The tickets come first because their ids have no case below.
  if (tickets.contains(id)) return Category::ItemExTicket;
  switch (id) {
    case HERB:
      return Category::StaminaItem;
    case BOOK_KEY:
      return Category::StoryKey;
    case MATERIAL:
      return Category::CommuMaterial;
    case GACHA_TICKET:
      return Category::GachaTicket;
    case STRENGTHENING_KEY:
      return Category::StrengtheningKey;
    case SCENARIO_RELEASE_LOW:
    case SCENARIO_RELEASE_HIGH:
      return Category::ScenarioRelease;
    default:
      return Category::None;
  }
}

Category ConvertCategoryFromInt(int itemCategory) {
  const Category category = GetCategory(itemCategory);
  return category == Category::ScenarioRelease ? Category::None : category;
}

int ConvertIntFromCategory(Category category) {
  // Goes through the other conversion to share its exception: ScenarioRelease gives -1, the number
  // of None, and not 9.
  return static_cast<int>(ConvertCategoryFromInt(static_cast<int>(category)));
}

std::string GetName(Category category, int id) {
  // A shared name wins over the id and needs no tables, so it can be had before the packs exist.
  if (const auto& name = CommonOf(category).name) return *name;
  if (category == Category::ItemExTicket) return tickets.contains(id) ? *tickets.at(id).name : "交換チケット";
  if (!HasPacks()) return "";
  // Event items have a table of their own, so the same id can mean different things in the two.
  return category == Category::EventItem ? NameIn(Master().m_event_item, id) : NameIn(Master().m_item, id);
}

std::string GetUnit(Category category, int id) {
  // The id matters only where the category has no unit. Ids 8 to 11 are tickets and get 枚, while
  // 12, a key, gets 個.
  return CommonOf(category).unit.value_or(id >= PARTNER_TICKET3 && id <= GACHA_TICKET ? "枚" : "個");
}

int GetNumber(Category category, int id) {
  const GameLibData& stones = Requests::Library();
  // The player has one row of each of these; without it the amounts below are 0.
  const Row<User_Status> status = User().user_status.At(0);
  const Row<User_Challenge> challenge = User().user_challenge.At(0);
  switch (category) {
    case Category::TotalStone:
      return stones.charge + stones.free;
    case Category::CompensationStone:
      return stones.charge;
    case Category::GratisStone:
      return stones.free;
    case Category::Money:
      return status ? status->gold : 0;
    case Category::FCoin:
      return status ? status->fpt : 0;
    case Category::RingPiece:
      return status ? status->ring : 0;
    case Category::Orb:
      return challenge ? challenge->orb : 0;
    // Everything else is counted by its id alone; an item without a row is one that the player
    // doesn't have.
    default:
      const Row<User_Item> item = User().user_item.Find(&User_Item::item_id, id);
      return item ? item->amount : 0;
  }
}

std::string GetSpritePath(Category category, int id) {
  if (category == Category::Partner) return "";
  const auto& icon = CommonOf(category).icon;
  // The category's icon goes before the item's: any StoryKey shows "item_category_007", whatever
  // its id.
  return "image/ui/item/" + (icon ? *icon : IconOf(category, id)) + ".png";
}

}  // namespace Zeph::ItemData

std::string Zeph::MessageConfig::Shop::ShortageStone() {
  // The id 0 plays no part, as TotalStone has a shared name.
  return UtilString::Format("{0}が不足しています。\n購入しますか？",
                            ItemData::GetName(ItemData::Category::TotalStone, 0));
}
