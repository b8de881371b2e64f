#include "devtools/shop_samples.h"

#include <string>

#include "closed/shop/item_list_view_canvas_controller.h"
#include "closed/shop/item_list_view_sell_product.h"
#include "closed/shop/purchase.h"
#include "closed/shop/shop_buy_item_canvas_controller.h"
#include "closed/shop/shop_cure_modals.h"
#include "closed/shop/shop_trade.h"
#include "core/config/message.h"
#include "data/item_data.h"
#include "data/master_data_pack.h"
#include "data/packs.h"
#include "devtools/sample_rows_page.h"
#include "engine/app.h"
#include "engine/scene/part_of.h"
#include "engine/scene/template.h"
#include "game/game_manager.h"
#include "home/birthday_canvas_controller.h"
#include "home/birthday_modal.h"
#include "net/game_lib_data.h"
#include "ui/dialogs/common_dialog.h"
#include "ui/dialogs/dialog_manager.h"

namespace Zeph {
namespace {

using ItemData::Category;

constexpr int ticketPartner = 10105010;

/// As tables have it.
constexpr int Number(Category category) { return static_cast<int>(category); }

void FillTables() {
  MasterDataPack& tables = Master();
  const std::string open = "2020-01-01 00:00:00", close = "2099-01-01 00:00:00";
  tables.m_item = {{{.item_id = ItemData::HERB,
                     .item_category = Number(Category::StaminaItem),
                     .name = "灯油",
                     .about = "手紙をひとつひらく"}},
                   {{.item_id = ItemData::STRENGTHENING_KEY,
                     .item_category = Number(Category::StrengtheningKey),
                     .name = "古い鍵",
                     .about = "閉じた話をひらく。ひとつの話に、鍵はひとつ"}},
                   {{.item_id = ItemData::MATERIAL,
                     .item_category = Number(Category::CommuMaterial),
                     .name = "便箋と封筒",
                     .about = "パートナーに書く"}}};
  tables.m_shop = {{1, ItemData::HERB, Number(Category::TotalStone), 30, open, close},
                   {2, ItemData::STRENGTHENING_KEY, Number(Category::TotalStone), 120, open, close},
                   {3, ItemData::MATERIAL, Number(Category::TotalStone), 15, open, close}};
  tables.m_user_exp = {{.rank = 1, .hp = 50}};
  tables.m_birthday_incentive = {{1, Number(Category::Partner), 0, ticketPartner, 1},
                                 {2, Number(Category::StaminaItem), ItemData::HERB, 0, 3}};
}

/// Three of their lines at home would do for a birthday, too.
void FillBirthdayLines() {
  MasterDataPack& tables = Master();
  std::vector<m_Asset_Message_Birthday> lines;
  for (const int id : {1005, 2011, 3011}) {
    const auto line = tables.m_asset_message_home.Find(&m_Asset_Message_Home::message_id, id);
    const auto speaker = line ? tables.m_member.Find(&m_Member::member_id, line->member_id) : nullptr;
    for (const m_Member& card : tables.m_member) {
      if (!speaker || card.chara_id != speaker->chara_id) continue;
      lines.push_back({*line});
      lines.back().member_id = card.member_id;
      lines.back().use_type = static_cast<int>(GameConfig::AssetMessage::UseType::All);
    }
  }
  tables.m_asset_message_birthday = lines;
}

/// The older form of the question.
void AskWithTitle() {
  DialogManager* dialogs = DialogManager::Instance();
  const auto modal = dialogs->CreateCustomDialog<Shop::ShopCureModalController>("Dialog/Quest/QuestCureModal");
  if (!modal) return;
  modal->Initialize(Category::TotalStone, ItemData::NONE, {}, {}, "");
  dialogs->Show(modal);
}

void Trade() {
  DialogManager* dialogs = DialogManager::Instance();
  const auto modal = dialogs->CreateCustomDialog<Shop::ShopCheckTradeMemberModalController>(
      "Dialog/Shop/ShopCheckTradeMemberModal");
  if (!modal) return;
  modal->Initialize(ticketPartner, Category::ItemExTicket, ItemData::PARTNER_TICKET4, 3, {}, {});
  dialogs->Show(modal);
}

/// One of the six is chosen.
void AddTabs(SampleRowsPage& page) {
  const auto tabs = App::Get()
                        .templates.Instantiate("devtools/AttributeTabs", page.rows.Get())
                        ->GetBelow<Shop::ShopAttributeTabComponent>(true);
  const auto choose = [tabs](int attribute) {
    for (auto* tab : tabs) static_cast<int>(tab->attr) == attribute ? tab->SetTabOn() : tab->SetTabOff();
  };
  for (auto* tab : tabs) tab->Initialize(choose, tab->attr == Shop::ShopAttributeTabComponent::TabAttribute::M);
}

void AddSellRows(SampleRowsPage& page) {
  using namespace ItemListView;
  const auto add = [&page](const m_Item& item, int status) {
    ItemListViewSellProductData data{.itemId = item.item_id,
                                     .item_category = item.item_category,
                                     .itemName = item.name,
                                     .detail = item.about,
                                     .num = std::to_string(ItemData::GetNumber(item.item_category, item.item_id)),
                                     .btnStatus = status};
    data.btnAction = [](const auto& sold) { CommonDialog::OkOnly("", sold.itemName); };
    Node* row = App::Get().templates.Instantiate("devtools/SellRow", page.rows.Get());
    PartOf<ItemListViewSellProduct>(*row).SetData(data);
  };
  using Data = ItemListViewSellProductData;
  const auto& items = Master().m_item;
  add(items[0], Data::ITEM);
  add(items[1], Data::ITEM | Data::STONE);
  add(items[2], Data::ITEM | Data::GREY);
}

}  // namespace

void AddShopPages(SampleRowsPage& page) {
  FillTables();
  page.AddRow("所持アイテム", [&page] { page.GoTo<ItemListView::ItemListViewController>(); });
  page.AddRow("石が45個あるときのアイテム購入", [&page] {
    GameManager::Instance()->gameLibData->free = 45;
    page.GoTo<Shop::ShopBuyItemCanvasController>();
  });
  page.AddRow("誕生日", [&page] {
    FillBirthdayLines();
    page.GoTo<Birthday::BirthdayCanvasController>(
        {.step = DownloadStepArgs::Step::CHECK_BIRTHDAY, .returnFlag = true});
  });
}

void AddShopDialogs(SampleRowsPage& page) {
  FillTables();
  page.AddRow("体力を灯油で",
              [] { CommonDialog::ShopStaminaCureModal(Category::StaminaItem, ItemData::HERB, {}); });
  page.AddRow("体力を石で", [] { CommonDialog::ShopStaminaCureModal(Category::TotalStone, ItemData::NONE, {}); });
  page.AddRow("体力を石で、題つき", AskWithTitle);
  page.AddRow("パートナーとの交換", Trade);
  const auto addGifts = [&page](const char* name, std::vector<int> ids) {
    page.AddRow(name, [ids] { Birthday::BirthdayModal::Open("Happy\nBirthday！", ids, {}); });
  };
  addGifts("誕生日のおくりもの", {1, 2});
  addGifts("ひとつだけのおくりもの", {2});
  AddTabs(page);
  AddSellRows(page);
}

}  // namespace Zeph
