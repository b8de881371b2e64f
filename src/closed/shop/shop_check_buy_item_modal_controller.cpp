/*
 * Fills in the question that comes before a purchase and hands the two answers to ShopQuestion.
 * Initialize must run after the parts are wired, since it writes to the label and the paper at
 * once.
 */
#include "closed/shop/shop_check_buy_item_modal_controller.h"

#include <utility>

#include "closed/shop/shop_item_data_view.h"
#include "core/util_string.h"
#include "data/item_data.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/label.h"
#include "ui/dialogs/dialog_paper.h"

namespace Zeph::Shop {
namespace {

const Kind<ShopCheckBuyItemModalController> kind("ShopCheckBuyItemModalController");

// The places stand for the price, the item's name and the stones held before paying. A price of 5
// with 12 held shows 5 and 12, not the 7 that remain.
constexpr const char* question =
    "ベラムストーン{0}個を消費して\n{1}を購入します。\n(所持ベラムストーン：{2}個)\nよろしいですか？";

}  // namespace

void ShopCheckBuyItemModalController::Wire(Wires& w) {
  ShopQuestion::Wire(w);
  w(paper, "paper")(txtCheckBuyItem, "Msg");
}

void ShopCheckBuyItemModalController::Initialize(const ShopItemData& item, Action ok, Action cancel) {
  txtCheckBuyItem->SetText(UtilString::Format(question, item.mstShop.stone_num,
                                              ItemData::GetName(item.mstItem.item_category, item.mstItem.item_id),
                                              ItemData::GetNumber(item.mstShop.stone_category, 0)));
  // The paper is fitted after the text is set, because the text's length depends on the item's
  // name.
  paper->Fit();
  SetAnswers(std::move(ok), std::move(cancel));
}

}  // namespace Zeph::Shop
