/*
 * Asks whether to restore stamina with an item or with stones, in two layouts that share one base.
 * Each Initialize works out a Price, lets Ask fill the common parts and bind the answers, and then
 * writes the holdings in its own way. ShopStaminaCureModal opens the second form with the reason
 * that a quest can't start. Nothing is spent here: that is left to the action given for "yes".
 */
#include "closed/shop/shop_cure_modals.h"

#include <utility>

#include "core/util_string.h"
#include "data/item_data.h"
#include "data/master_data_pack.h"
#include "data/user_data_pack.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "engine/widgets/label.h"
#include "game/game_manager.h"
#include "ui/dialogs/common_dialog.h"
#include "ui/dialogs/dialog_manager.h"
#include "ui/dialogs/dialog_paper.h"

namespace Zeph {
namespace Shop {
namespace {

const Kind<ShopCureModalController> kind("ShopCureModalController");
const Kind<ShopCureModalController2> kind2("ShopCureModalController2");

}  // namespace

void ShopCureModal::Wire(Wires& w) {
  ShopQuestion::Wire(w);
  w(paper, "paper")(txtTop, "Msg")(txtItemHaving, "txtItemHaving")(txtStamina, "txtStamina");
  w(btnSpecificCommercialTransaction, "btnSpecificCommercialTransaction")(link, "link")(noLink, "noLink");
}

void ShopCureModal::Awake() {
  // The base's Awake is overridden here, so it has to be called by hand for its own setup to
  // happen.
  ShopQuestion::Awake();
  BindTap(*btnSpecificCommercialTransaction, CommonDialog::SpecificCommercialTransaction);
}

// Only the category TotalStone costs stonesAtOnce, that is 3; anything else is used up one at a
// time.
ShopCureModal::Price::Price(ItemData::Category category, int itemId)
    : name(ItemData::GetName(category, itemId)),
      unit(ItemData::GetUnit(category, itemId)),
      held(ItemData::GetNumber(category, itemId)),
      cost(category == ItemData::Category::TotalStone ? stonesAtOnce : 1) {}

std::string ShopCureModal::Price::Question() const {
  return UtilString::Format("{0}を\n{1}{2}使用して体力を回復しますか？", name, cost, unit);
}

// Shows the count before and after: 10 stones give "10 → 7", 10 of an item give "10 → 9".
std::string ShopCureModal::Price::HeldAndLeft() const { return UtilString::Format("{0} → {1}", held, held - cost); }

/// Nobody can say what comes of it without the table of ranks.
void ShopCureModal::Ask(const std::string& question, ItemData::Category category, Action ok, Action cancel) {
  txtTop->SetText(question);
  // The paper is fitted only once the question is in place, as its length varies with the name and
  // the reason.
  paper->Fit();
  SetAnswers(std::move(ok), std::move(cancel));
  const GameManager& game = *GameManager::Instance();
  const auto status = game.user->user_status.At(0);
  // Without a status row both the stamina and the rank count as 0, and the dialog still opens.
  const int hp = status ? status->hp : 0;
  const auto rank = game.master->m_user_exp.Find(&m_User_Exp::rank, status ? status->rank : 0);
  // The rank's stamina is added to what is left, not put in its place: 20 left and 50 for the rank
  // show "20 → 70". Without a row for the rank only the present value is shown.
  txtStamina->SetText(rank ? UtilString::Format("体力：{0} → <color=#ff3f5a>{1}</color>", hp, hp + rank->hp)
                           : UtilString::Format("体力：{0}", hp));
  // Exactly one of the two nodes is active. Any category other than StaminaItem shows the link,
  // not only stones.
  const bool isTea = category == ItemData::Category::StaminaItem;
  link->SetActive(!isTea);
  noLink->SetActive(isTea);
}

void ShopCureModalController2::Initialize(ItemData::Category category, int itemId, Action ok, Action cancel,
                                          const std::string& txt) {
  const Price price(category, itemId);
  // This form has no title, so the reason stands above the question in the same label, with an
  // empty line between them.
  Ask(txt + "\n\n" + price.Question(), category, std::move(ok), std::move(cancel));
  txtItemHaving->SetText(price.name + "所持数：\n" + price.HeldAndLeft());
}

void ShopCureModalController::Wire(Wires& w) {
  // The base wires the shared parts; without this call Ask would write to labels that were never
  // connected.
  ShopCureModal::Wire(w);
  w(txtCure, "txtCure")(txtHaving2, "txtHaving2");
}

void ShopCureModalController::Initialize(ItemData::Category category, int itemId, Action ok, Action cancel,
                                         const std::string& txt) {
  const Price price(category, itemId);
  // A given text replaces the title only; the question below stays the same.
  txtCure->SetText(txt.empty() ? price.name + "使用確認" : txt);
  Ask(price.Question(), category, std::move(ok), std::move(cancel));
  txtItemHaving->SetText(price.name + "所持数：");
  txtHaving2->SetText(price.HeldAndLeft());
}

}  // namespace Shop

void CommonDialog::ShopStaminaCureModal(ItemData::Category category, int itemId, Action callbackOk) {
  DialogManager* dialogs = DialogManager::Instance();
  const auto modal = dialogs->CreateCustomDialog<Shop::ShopCureModalController2>("Dialog/Quest/QuestCureModal2");
  // If the dialog can't be made, nothing is shown and the action never runs.
  if (!modal) return;
  modal->Initialize(category, itemId, std::move(callbackOk), {},
                    "体力が不足しているため\nクエストを開始できません");
  dialogs->Show(modal);
}

}  // namespace Zeph
