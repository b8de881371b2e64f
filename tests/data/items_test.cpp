/*
 * Checks how an item, given as a category number and an id, gets its name, unit and picture, and
 * how many of it the player has. The answers depend on rows in the game's master and user tables,
 * so a test fills these before it asks. Currencies are counted from the player's status or the
 * game library's data, not from the item rows.
 */
#include "data/item_data.h"
#include "data/master_data_pack.h"
#include "data/user_data_pack.h"
#include "game/game_manager.h"
#include "net/game_lib_data.h"
#include "tests/support/running_game.h"

using namespace Zeph;
using ItemData::Category;

namespace {

class ItemDataTest : public RunningGame {
 protected:
  ItemDataTest() { Open("A"); }
  static GameManager& Game() { return *GameManager::Instance(); }
};

TEST_F(ItemDataTest, SpeaksOfEachKind) {
  // Both tables use id 1 for different things, so the category must decide: 1 gives 薬草 and 100
  // gives 貝がら.
  Game().master->m_item = {{{.item_id = 1, .name = "薬草"}}};
  Game().master->m_event_item = {{.item_id = 1, .name = "貝がら"}};
  // An id without a row, such as 10 in category 1, still gets a unit and a picture but an empty
  // name.
  const struct {
    int category, id;
    std::string name, unit, icon;
  } items[] = {
      {1, 1, "薬草", "個", "item_category_031"},
      {1, 10, "", "枚", "item_category_031"},
      {4, 6, "ブックキー", "個", "item_category_007"},
      {6, 8, "☆３パートナー交換チケット", "枚", "item_category_026"},
      {6, 12, "交換チケット", "枚", ""},
      {6, 13, "事前登録特典チケット", "枚", "item_category_033"},
      {9, 14, "アナザーストーリーキー", "個", "item_category_034"},
      {9, 15, "アナザーストーリーキー", "個", "item_category_035"},
      {9, 1, "アナザーストーリーキー", "個", ""},
      {49, 0, "ベラムストーン", "個", "item_category_004"},
      {52, 3, "コイン", "", "item_category_005"},
      {53, 0, "フレンドポイント", "Pt", "item_category_006"},
      {100, 1, "貝がら", "個", "event/item_category_001"},
      {54, 1, "薬草", "個", "item_id_001"},  // no such kind
      {54, 0, "", "個", ""},
  };
  for (const auto& [category, id, name, unit, icon] : items) {
    SCOPED_TRACE(std::to_string(category) + ", " + std::to_string(id));
    EXPECT_EQ(ItemData::GetName(category, id), name);
    EXPECT_EQ(ItemData::GetUnit(category, id), unit);
    EXPECT_EQ(ItemData::GetSpritePath(ItemData::GetCategory(category), id), "image/ui/item/" + icon + ".png");
  }
  EXPECT_EQ(ItemData::GetSpritePath(Category::Partner, 5), "");
  EXPECT_EQ(ItemData::GetCategory(2), Category::None);
  EXPECT_EQ(ItemData::GetCategory(9), Category::ScenarioRelease);
  // The two conversions differ: GetCategory knows 9, while this one gives None for it.
  EXPECT_EQ(ItemData::ConvertCategoryFromInt(9), Category::None);
  EXPECT_EQ(ItemData::ConvertIntFromCategory(Category::EventItem), 100);
}

TEST_F(ItemDataTest, CountsWhatThePlayerHas) {
  Game().gameLibData->charge = 3;
  Game().gameLibData->free = 4;
  Game().user->user_status = {{.fpt = 20, .gold = 500, .ring = 7}};
  Game().user->user_challenge = {};
  Game().user->user_item = {{.item_id = 14, .amount = 2}};
  // Id 14 picks the item row for category 9, which gives 2. The currencies take their amounts from
  // the fields above, and both 49 and 55 give the 7 rings.
  const std::pair<int, int> amounts[] = {{49, 7}, {50, 3}, {51, 4}, {52, 500}, {53, 20}, {55, 7}, {56, 0}, {9, 2}};
  for (const auto& [category, amount] : amounts) EXPECT_EQ(ItemData::GetNumber(category, 14), amount) << category;
  EXPECT_EQ(ItemData::GetNumber(9, 15), 0);
  // Without a status row the money is 0 instead of an error.
  Game().user->user_status = {};
  EXPECT_EQ(ItemData::GetNumber(Category::Money, 0), 0);
}

}  // namespace
