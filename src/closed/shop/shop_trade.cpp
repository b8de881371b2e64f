/*
 * Asks whether to trade an item for a partner's card, and runs a tab that stands for one
 * attribute. The question takes its words from the partner's row and the item's name, unit and
 * held number, and hands both answers to SetAnswers. A tap on the tab only tells its callback the
 * attribute: the owner then calls SetTabOn or SetTabOff, and that state decides whether the next
 * tap counts.
 */
#include "closed/shop/shop_trade.h"

#include <string>
#include <utility>

#include "core/util_string.h"
#include "data/master_data_pack.h"
#include "data/packs.h"
#include "engine/scene/node.h"
#include "engine/scene/part_of.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "engine/widgets/label.h"
#include "ui/dialogs/dialog_paper.h"
#include "ui/input/ui_click_extension.h"
#include "ui/partners/member_thumbnail_view.h"

namespace Zeph::Shop {
namespace {

const Kind<ShopCheckTradeMemberModalController> kind("ShopCheckTradeMemberModalController");
const Kind<ShopAttributeTabComponent> tabKind("ShopAttributeTabComponent");

}  // namespace

// ---------------------------------------------------------------- the question

void ShopCheckTradeMemberModalController::Wire(Wires& w) {
  ShopQuestion::Wire(w);
  w(memberThumbnailView, "memberThumbnailView")(txtItemCount, "txtItemCount")(txtTicketCount, "txtTicketCount");
  w(txtCheckBuyItem, "Msg")(paper, "paper");
}

void ShopCheckTradeMemberModalController::Initialize(int memberId, ItemData::Category requirementItemCategory,
                                                     int requirementItemId, int needCount, Action ok,
                                                     Action cancel) {
  const auto partner = Master().m_member.Find(&m_Member::member_id, memberId);
  // An unknown id gives a question with an empty name.
  const std::string name = partner ? partner->name : "";
  const std::string item = ItemData::GetName(requirementItemCategory, requirementItemId);
  const int held = ItemData::GetNumber(requirementItemCategory, requirementItemId);
  memberThumbnailView->Initialize(partner);
  txtItemCount->SetText(name + " x1");
  txtCheckBuyItem->SetText(UtilString::Format("{0}を{1}{2}消費して\n{3}と交換しますか？", item, needCount,
                                              ItemData::GetUnit(requirementItemCategory, requirementItemId), name));
  // With 10 held and 3 needed this ends in 10 → 7.
  txtTicketCount->SetText(UtilString::Format("{0}所持数：{1} → {2}", item, held, held - needCount));
  paper->Fit();
  SetAnswers(std::move(ok), std::move(cancel));
}

// ---------------------------------------------------------------- the tab

void ShopAttributeTabComponent::Wire(Wires& w) {
  w(objTabArray, "objTabArray").Optional(objUnEnabled, "objUnEnabled");
  // The enum is wired as a number, as in attr="2", and starts from its present value.
  int number = static_cast<int>(attr);
  w.Set(number, "attr");
  attr = static_cast<TabAttribute>(number);
}

void ShopAttributeTabComponent::Initialize(Selected selected, bool isInvalid) {
  node->SetActive(true);
  // An invalid tab leaves before a tap is bound.
  if (isInvalid) return SetTabInvalid();
  if (objUnEnabled) objUnEnabled->SetActive(false);
  SetTabOff();
  OnTap(PartOf<Button>(*node), *this, [this, selected = std::move(selected)] {
    // isActive is read at the tap, so a tab that is already on doesn't report itself again.
    if (!isActive) Run(selected, static_cast<int>(attr));
  });
}

void ShopAttributeTabComponent::SetTabInvalid() {
  PartOf<Button>(*node).SetEnabled(false);
  if (objUnEnabled) objUnEnabled->SetActive(true);
  SetTabOff();
}

void ShopAttributeTabComponent::SwitchTab(bool on) {
  isActive = on;
  // Entry 0 shows the tab off, entry 1 on. With fewer than two entries at() throws.
  objTabArray.at(0)->SetActive(!on);
  objTabArray.at(1)->SetActive(on);
}

}  // namespace Zeph::Shop
