/*
 * Builds the page of offers and leads the player from a tap to a purchase. OnStart binds the links
 * to the legal texts, then makes one row for each offer that is open and has a known item. A tap
 * on a row's button goes through OnBuy, which checks the stones and asks for confirmation, to
 * BuyItem, which sends the request.
 */
#include "closed/shop/shop_buy_item_canvas_controller.h"

#include <utility>
#include <vector>

#include "closed/shop/purchase.h"
#include "closed/shop/shop_check_buy_item_modal_controller.h"
#include "closed/shop/shop_item_data_view.h"
#include "core/utility_date_time.h"
#include "data/item_data.h"
#include "data/master_data_pack.h"
#include "data/packs.h"
#include "engine/app.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/store/json.h"
#include "engine/widgets/button.h"
#include "engine/widgets/label.h"
#include "net/server_config.h"
#include "ui/dialogs/common_dialog.h"
#include "ui/dialogs/dialog_manager.h"
#include "ui/input/ui_click_extension.h"

namespace Zeph::Shop {
namespace {

const Kind<ShopBuyItemCanvasController> kind("ShopBuyItemCanvasController");

/// What is for sale at this moment. Without its item nobody could say what an offer is.
std::vector<ShopItemData> Offers() {
  // Both table rows are copied into each offer, so an offer doesn't depend on the tables
  // afterwards. The order is that of the shop table.
  const MasterDataPack& tables = Master();
  std::vector<ShopItemData> offers;
  for (const m_Shop& offer : tables.m_shop) {
    const auto item = tables.m_item.Find(&m_Item::item_id, offer.item_id);
    if (item && UtilityDateTime::IsPeriodDuring(offer.open_date, offer.close_date))
      offers.push_back({offer, *item});
  }
  return offers;
}

}  // namespace

void ShopBuyItemCanvasController::Wire(Wires& w) {
  w(scroller, "scroller")(txtEmpty, "txtEmpty")(btnTermsOfService, "btnTermsOfService");
  w(btnSpecificCommercialTransaction, "btnSpecificCommercialTransaction");
  w(btnFundSettlementLaw, "btnFundSettlementLaw");
}

void ShopBuyItemCanvasController::OnStart() {
  OpenOnTap(*btnTermsOfService, ServerConfig::CURRENCY_TERMS);
  OpenOnTap(*btnSpecificCommercialTransaction, ServerConfig::SPECIFIC_COMMERCIAL_TRANSACTION);
  OpenOnTap(*btnFundSettlementLaw, ServerConfig::FUND_SETTLEMENT_LAW);
  Initialize();
}

void ShopBuyItemCanvasController::Initialize() {
  const auto offers = Offers();
  txtEmpty->SetActive(offers.empty());
  for (const ShopItemData& offer : offers) {
    // The new row becomes a child of the scroller and is filled before its button is bound.
    const Ref made(App::Get().templates.Instantiate("shop/Offer", scroller.Get()));
    const Ref row(made->Get<ShopItemDataView>());
    row->Initialize(offer);
    // The offer is captured by value because the list it comes from ends with this method, while
    // the tap comes later.
    OnTap(*row->btnBuy, *this, [offer] { OnBuy(offer); });
  }
}

/// The page bears the button's name.
void ShopBuyItemCanvasController::OpenOnTap(Button& button, const char* url) {
  // The label is kept rather than its text, so the title is whatever the button says at the time
  // of the tap.
  OnTap(button, *this, [url, name = button.label] { CommonDialog::WebPage(url, name->Text().c_str()); });
}

void ShopBuyItemCanvasController::OnBuy(const ShopItemData& offer) {
  // Having exactly the price is enough: with a price of 5, 5 stones go on to the question and 4
  // lead to the notice of shortage. The count is read at each tap, so stones spent since the page
  // opened are taken into account.
  if (ItemData::GetNumber(offer.mstShop.stone_category, 0) < offer.mstShop.stone_num) return TellShortageStone();
  DialogManager* dialogs = DialogManager::Instance();
  const auto modal =
      dialogs->CreateCustomDialog<ShopCheckBuyItemModalController>("Dialog/Shop/ShopCheckBuyItemModal");
  if (!modal) return;
  // Only the id goes into the confirmation, as the request needs nothing else of the offer.
  // Declining leads to the notice of cancellation, and nothing is sent.
  modal->Initialize(offer, [id = offer.mstShop.shop_id] { BuyItem(id, 1); }, TellCancelled);
  dialogs->Show(modal);
}

void ShopBuyItemCanvasController::BuyItem(int shopId, int buyCount) {
  ConnectContainer request("shop/buy/item");
  request.argParams["shop_id"] = shopId;
  request.argParams["amount"] = buyCount;
  // No actions are passed along: Send itself merges what was bought into the user's data.
  Send(std::move(request));
}

}  // namespace Zeph::Shop
