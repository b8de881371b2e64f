/*
 * Checks the shop's modals and small controls one at a time, without opening a shop page. The
 * modals are created from their layouts through the DialogManager, filled by Initialize and mostly
 * read without being shown, while the menu button, the tab and the sell row are hung under page A.
 * The expected texts follow from the stock and strength that the fixture puts into the tables.
 */
#include "closed/shop/item_list_view_sell_product.h"
#include "closed/shop/shop_cure_modals.h"
#include "closed/shop/shop_menu.h"
#include "closed/shop/shop_trade.h"
#include "data/master_data_pack.h"
#include "data/user_data_pack.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/widgets/button.h"
#include "engine/widgets/label.h"
#include "game/game_manager.h"
#include "net/game_lib_data.h"
#include "tests/support/running_game.h"

using namespace Zeph;
using ItemData::Category;

namespace {

class ShopQuestions : public GameAtPage {
 protected:
  // The later texts are worked out from these: four teas, five of item 9, two stones, and strength
  // 45 where rank 3 has 50.
  ShopQuestions() {
    master.m_item = {{{.item_id = 1, .item_category = 1, .name = "お茶"}}};
    master.m_user_exp = {{.rank = 3, .hp = 50}};
    user.user_status = {{.rank = 3, .hp = 45}};
    user.user_item = {{1, 4}, {9, 5}};
    GameManager::Instance()->gameLibData->free = 2;
  }
  // Creates the modal without showing it; a test that needs it on screen calls Show itself.
  template <class T>
  static T& Make(const char* layout) {
    return *DialogManager::Instance()->CreateCustomDialog<T>(layout);
  }

  MasterDataPack& master = *GameManager::Instance()->master;
  UserDataPack& user = *GameManager::Instance()->user;
};

TEST_F(ShopQuestions, StrengthCostsATeaOrThreeStones) {
  // One tea of four leaves 3. Three stones of two give -1, which is shown as it is and not cut off
  // at 0; the link button comes with the stones only.
  const struct {
    Category category;
    std::string question, held;
    bool hasLink;
  } cases[] = {
      {Category::StaminaItem, "お茶を\n1個使用して体力を回復しますか？", "4 → 3", false},
      {Category::TotalStone, "ベラムストーンを\n3個使用して体力を回復しますか？", "2 → -1", true},
  };
  for (const auto& [category, question, held, hasLink] : cases) {
    const std::string name = hasLink ? "ベラムストーン" : "お茶";
    SCOPED_TRACE(name);
    auto& second = Make<Shop::ShopCureModalController2>("Dialog/Quest/QuestCureModal2");
    // The last argument is set above the question with an empty line between them. The older form
    // below gets an empty one and shows the question alone.
    second.Initialize(category, 1, {}, {}, "疲れています");
    EXPECT_EQ(second.txtTop->Text(), "疲れています\n\n" + question);
    EXPECT_EQ(second.txtItemHaving->Text(), name + "所持数：\n" + held);
    // 45 and the 50 of rank 3 make 95; the sum isn't capped at 50.
    EXPECT_EQ(second.txtStamina->Text(), "体力：45 → <color=#ff3f5a>95</color>") << "more than the rank has";
    EXPECT_EQ(second.btnSpecificCommercialTransaction->IsActive(), hasLink);

    auto& first = Make<Shop::ShopCureModalController>("Dialog/Quest/QuestCureModal");
    first.Initialize(category, 1, {}, {}, "");
    EXPECT_EQ(first.txtCure->Text(), name + "使用確認");
    EXPECT_EQ(first.txtTop->Text(), question);
    // The older form spreads the stock over two labels, so they are joined before comparing, and
    // there is no line break between them.
    EXPECT_EQ(first.txtItemHaving->Text() + first.txtHaving2->Text(), name + "所持数：" + held);
  }
  // Without a row for the player's rank there is no gain to add, and the label keeps to the
  // present strength.
  master.m_user_exp = {};
  auto& unknown = Make<Shop::ShopCureModalController2>("Dialog/Quest/QuestCureModal2");
  unknown.Initialize(Category::StaminaItem, 1, {}, {}, "");
  EXPECT_EQ(unknown.txtStamina->Text(), "体力：45");
}

TEST_F(ShopQuestions, OnlyTheOlderFormTakesTheBackKeyForANo) {
  int noes = 0;
  const auto count = [&noes] { ++noes; };
  auto& second = Make<Shop::ShopCureModalController2>("Dialog/Quest/QuestCureModal2");
  second.Initialize(Category::StaminaItem, 1, {}, count, "");
  auto& first = Make<Shop::ShopCureModalController>("Dialog/Quest/QuestCureModal");
  first.Initialize(Category::StaminaItem, 1, {}, count, "");
  // The counter runs on through both rounds: the newer form must leave it at 0 and the older one
  // bring it to 1. The pair type is spelled out so that both pointers become the common base.
  for (const auto& [dialog, wanted] : {std::pair<BaseDialogContent*, int>{&second, 0}, {&first, 1}}) {
    DialogManager::Instance()->Show(dialog);
    Run(1);
    dialog->OnClickBackKey();
    Run(1);
    EXPECT_EQ(noes, wanted);
    EXPECT_FALSE(DialogManager::Instance()->IsShow());
  }
}

TEST_F(ShopQuestions, ATradeTellsWhatIsLeft) {
  master.m_member = {{.member_id = 10105010, .name = "刻〈夕涼み〉", .attribute = "Y"}};
  auto& trade = Make<Shop::ShopCheckTradeMemberModalController>("Dialog/Shop/ShopCheckTradeMemberModal");
  // The same modal is filled twice, so Initialize has to replace every text it wrote before. Of
  // five tickets, needing 3 leaves 2 and needing 6 gives -1. Item 9 has no row in m_item and is
  // named all the same.
  for (const auto& [need, left] : {std::pair{3, "5 → 2"}, {6, "5 → -1"}}) {
    trade.Initialize(10105010, Category::ItemExTicket, 9, need, {}, {});
    EXPECT_EQ(trade.txtItemCount->Text(), "刻〈夕涼み〉 x1");
    EXPECT_EQ(trade.txtCheckBuyItem->Text(),
              "☆４パートナー交換チケットを" + std::to_string(need) + "枚消費して\n刻〈夕涼み〉と交換しますか？");
    EXPECT_EQ(trade.txtTicketCount->Text(), "☆４パートナー交換チケット所持数：" + std::string(left));
  }
}

TEST_F(ShopQuestions, AButtonOfTheMenuIsCalledAfterItsKind) {
  using Shop::Menu;
  // Built by hand instead of from a layout. Product sits on the button's own node and writes its
  // name into the label assigned here.
  Button& button = Page("A")->node->AddChild().Add<Button>();
  button.label = &button.node->AddChild().Add<Label>();
  auto& product = button.node->Add<Shop::Product>();
  Menu told = Menu::NONE;
  product.ObservableClick().Subscribe(product, [&told](Menu tapped) { told = tapped; });
  // RECOVERY and NUN share one name but must each be reported as themselves, so a click has to
  // pass on the kind and not what the label says.
  const std::pair<Menu, const char*> kinds[] = {{Menu::NONE, ""},
                                                {Menu::RECOVERY, "体力回復"},
                                                {Menu::NUN, "体力回復"},
                                                {Menu::EXTRA, "太陽/月のしずく購入"}};
  for (const auto& [kind, name] : kinds) {
    product.Kind.Set(kind);
    EXPECT_EQ(button.label->Text(), name);
    button.clicked.Emit();
    EXPECT_EQ(told, kind);
    Run(1);
  }
}

TEST_F(ShopQuestions, ATabAsksItsOwnerAndStaysAsItIs) {
  // The attr value "2" given to the template is the number the callback gets later.
  const auto make = [&] {
    auto tab = app.templates.Make("devtools/AttributeTab", {{"attr", "2"}, {"sign", "mark-umi"}});
    return Page("A")->node->Adopt(std::move(tab)).Get<Shop::ShopAttributeTabComponent>();
  };
  std::vector<int> told;
  const auto tell = [&told](int attribute) { told.push_back(attribute); };
  // Goes through the pointer input at the tab's middle instead of emitting a click, so the tab has
  // to be hit where it really lies.
  const auto tap = [this](const Component& tab) {
    const Vec2 middle = tab.node->WorldBounds().Middle();
    app.input.PointerDown(0, middle);
    app.input.PointerUp(0, middle);
    Run(0.5);
  };
  Shop::ShopAttributeTabComponent& tab = *make();
  tab.Initialize(tell, false);
  tap(tab);
  EXPECT_EQ(told, std::vector{2});
  // The tap was reported, yet the tab still shows its first state: only the owner's SetTabOn
  // switches it.
  EXPECT_TRUE(tab.objTabArray[0]->IsActive());
  tab.SetTabOn();
  tap(tab);
  // A tab that is already on doesn't report again.
  EXPECT_EQ(told.size(), 1u);
  EXPECT_TRUE(tab.objTabArray[1]->IsActive());
  // Removed first, so that it can't take the taps meant for the next tab under the same parent.
  tab.node->Destroy();

  Shop::ShopAttributeTabComponent& invalid = *make();
  // Passing true makes the tab unavailable: it shows its own mark for that, and a tap adds nothing
  // to told.
  invalid.Initialize(tell, true);
  tap(invalid);
  EXPECT_EQ(told.size(), 1u);
  EXPECT_TRUE(invalid.objUnEnabled->IsActive());
}

TEST_F(ShopQuestions, ARowThatServesAnotherItemHasItsButtonOnly) {
  auto& row =
      *app.templates.Instantiate("devtools/SellRow", Page("A")->node)->Get<ItemListView::ItemListViewSellProduct>();
  using Data = ItemListView::ItemListViewSellProductData;
  // The status is a set of flags. With ITEM and STONE together the stone button wins, without an
  // action no button shows, and GREY shows none even with an action.
  const struct {
    int status;
    bool hasAction;
    std::string shown;
  } cases[] = {{Data::ITEM | Data::STONE, true, "stone"},
               {Data::ITEM, true, "item"},
               {Data::ITEM, false, ""},
               {Data::GREY, true, ""}};
  for (const auto& [status, hasAction, shown] : cases) {
    Data data{.itemId = 1, .item_category = 1, .num = "4", .btnStatus = status};
    if (hasAction) data.btnAction = [](const auto&) {};
    row.SetData(data);
    EXPECT_EQ(std::string(row.buttonItem->IsActive() ? "item" : "") + (row.buttonStone->IsActive() ? "stone" : ""),
              shown);
  }
  EXPECT_EQ(row.num->Text(), "所持数:4");
  // No time has passed since SetData, so the row still stands to the right of its place; half a
  // second later it has arrived at 0.
  EXPECT_GT(row.node->AnchoredPosition().x, 0) << "it slides in";
  Run(0.5);
  EXPECT_EQ(row.node->AnchoredPosition().x, 0);
}

}  // namespace
