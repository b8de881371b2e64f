/*
 * Checks the list of owned items and the shop's list of offers by filling the master and user
 * tables, opening the page and comparing the texts of its rows. ItemPages gives access to both
 * tables and to the dialog now showing; Offers adds a fixed stock and a way to press a buy button.
 * Each test sets the tables first and opens the page afterwards. From there Told and Answer take
 * turns, one reading the message and the other pressing the button that leads on.
 */
#include "closed/shop/item_list_view_canvas_controller.h"
#include "closed/shop/shop_buy_item_canvas_controller.h"
#include "closed/shop/shop_item_data_view.h"
#include "data/item_data.h"
#include "data/master_data_pack.h"
#include "data/user_data_pack.h"
#include "engine/scene/node.h"
#include "engine/widgets/button.h"
#include "engine/widgets/label.h"
#include "game/game_manager.h"
#include "net/game_lib_data.h"
#include "tests/support/running_game.h"
#include "ui/dialogs/base_dialog_content.h"
#include "ui/lists/scroll_list_controller.h"

using namespace Zeph;

namespace {

// An offer from before to after is open now, and one from after to after hasn't begun.
constexpr const char* before = "2020-01-01 00:00:00";
constexpr const char* after = "2099-01-01 00:00:00";

class ItemPages : public GameAtPage {
 protected:
  static std::string Text(const Node& node, const char* label) {
    return node.FindBelow(label)->Get<Label>()->Text();
  }
  /// What the dialog says that is there now.
  static std::string Told() {
    // No dialog gives an empty text, so a test can expect "nothing is said" with the same
    // comparison.
    const auto* dialog = DialogManager::Instance()->Current();
    return dialog ? Text(*dialog->node, "Msg") : "";
  }
  // Finds the button by its style, not by its words. A dialog with such a button must be up, since
  // the result of the search is used as it is.
  void Answer(const char* style) {
    const auto buttons = DialogManager::Instance()->Current()->node->GetBelow<Button>();
    (*std::ranges::find(buttons, style, &Button::Style))->clicked.Emit();
    Run(1);
  }

  // References, so what a test assigns lands in the game's own tables.
  MasterDataPack& master = *GameManager::Instance()->master;
  UserDataPack& user = *GameManager::Instance()->user;
};

TEST_F(ItemPages, WhatTheTablesDontTellIsKnownByTheItemsId) {
  // Five entries make three rows: the key with amount 0 and the unknown item 99 are left out,
  // while the first two get their names without a row in m_item.
  user.user_item = {{ItemData::SCENARIO_RELEASE_LOW, 5},
                    {ItemData::PARTNER_TICKET3, 12},
                    {ItemData::BOOK_KEY, 0},
                    {99, 1},
                    {ItemData::HERB, 1234}};
  master.m_item = {{{.item_id = ItemData::HERB, .item_category = 1, .name = "お茶", .about = "あたたまる"}}};
  Come<ItemListView::ItemListViewController>();
  std::vector<std::string> rows;
  for (const ListRow* row : Part("scrollController").GetBelow<ListRow>()) {
    rows.push_back(Text(*row->node, "itemName") + Text(*row->node, "num") + Text(*row->node, "detail"));
  }
  // Amounts are padded to three places, so 5 gets two blanks and 12 one, while 1234 simply runs
  // wider.
  EXPECT_EQ(rows, (std::vector<std::string>{"アナザーストーリーキー×  5", "☆３パートナー交換チケット× 12",
                                            "お茶×1234あたたまる"}));
  EXPECT_FALSE(Part("itemNoneMessage").IsActive());

  Page(Loaded())->StartNextScene("A");
  Run(1);
  // An entry with amount 0 still keeps the notice hidden; it takes an empty table to bring it up.
  user.user_item = {{ItemData::BOOK_KEY, 0}};
  Come<ItemListView::ItemListViewController>();
  EXPECT_FALSE(Part("itemNoneMessage").IsActive()) << "he has had something";

  Page(Loaded())->StartNextScene("A");
  Run(1);
  user.user_item = {};
  Come<ItemListView::ItemListViewController>();
  EXPECT_TRUE(Part("itemNoneMessage").IsActive());
}

/// Items 1 and 2, and offers at 30, 15, and of what isn't for sale.
class Offers : public ItemPages {
 protected:
  Offers() {
    master.m_item = {{{.item_id = 1, .item_category = 1, .name = "お茶"}},
                     {{.item_id = 2, .item_category = 5, .name = "便箋"}}};
    // The second value is the item and the fourth the price. Only 7 and 11 pass: 8 closed in 2020,
    // 9 opens in 2099, and 10 sells item 99, which m_item lacks.
    master.m_shop = {{7, 1, 49, 30, before, after},
                     {8, 1, 49, 10, before, "2020-01-02 00:00:00"},
                     {9, 1, 49, 10, after, after},
                     {10, 99, 49, 10, before, after},
                     {11, 2, 49, 15, before, after}};
    user.user_item = {{1, 4}};
  }
  // The place counts the rows shown, not shop ids: 0 is offer 7 and 1 is offer 11. The stones are
  // set before the click because the dialog depends on them.
  void Buy(size_t place, int stones) {
    GameManager::Instance()->gameLibData->free = stones;
    Part("scroller").GetBelow<Shop::ShopItemDataView>().at(place)->btnBuy->clicked.Emit();
    Run(1);
  }
};

TEST_F(Offers, AreThoseThatAreOpenAndHaveAnItem) {
  Come<Shop::ShopBuyItemCanvasController>();
  std::vector<std::string> rows;
  for (const auto* row : Part("scroller").GetBelow<Shop::ShopItemDataView>()) {
    rows.push_back(row->txtItemName->Text() + " " + row->txtHavingItem->Text() + " " + row->btnBuy->label->Text());
  }
  EXPECT_EQ(rows, (std::vector<std::string>{"お茶 所持：4個 30個", "便箋 所持：0個 15個"}));
  EXPECT_FALSE(Part("txtEmpty").IsActive());
}

TEST_F(Offers, WhoHasEnoughStonesIsAskedAndNothingIsSpent) {
  Come<Shop::ShopBuyItemCanvasController>();
  const std::string shortage = "ベラムストーンが不足しています。\n購入しますか？";
  const std::string question =
      "ベラムストーン30個を消費して\nお茶を購入します。\n(所持ベラムストーン：30個)\nよろしいですか？";
  const std::string cancelled = "購入をキャンセルしました";
  // The price is 30, so 29 is one short and 30 is just enough.
  const struct {
    int stones;
    std::string asked;
    const char* answer;
    std::string told;
  } cases[] = {{29, shortage, "quiet", cancelled},
               {29, shortage, "primary", ""},
               {30, question, "quiet", cancelled},
               {30, question, "primary", "準備中です"}};
  for (const auto& [stones, asked, answer, told] : cases) {
    SCOPED_TRACE(std::to_string(stones) + answer);
    Buy(0, stones);
    EXPECT_EQ(Told(), asked);
    Answer(answer);
    EXPECT_EQ(Told(), told);
    // A message that followed must be confirmed before the dialogs are gone; where none followed
    // there is no button to press.
    if (!told.empty()) Answer("primary");
    EXPECT_FALSE(DialogManager::Instance()->IsShow());
    EXPECT_EQ(ItemData::GetNumber(ItemData::Category::TotalStone, 0), stones);
  }
  Buy(0, 30);
  DialogManager::Instance()->Current()->OnClickBackKey();
  Run(1);
  EXPECT_EQ(Told(), cancelled) << "the back key is a no";
}

}  // namespace
