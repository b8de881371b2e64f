/*
 * Shows one reward, either as a partner's picture or as an item's icon with its amount; Wire names
 * the parts and Show fills whichever half the category calls for.
 */
#include "quest/incentive_view.h"

#include "data/partners/member.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/label.h"
#include "quest/incentive_table.h"
#include "ui/lists/row_picture.h"
#include "ui/partners/member_thumbnail_view.h"

namespace Zeph::Quest {
namespace {

const Kind<IncentiveView> kind("IncentiveView");

}  // namespace

void IncentiveView::Wire(Wires& w) {
  w(memberView, "memberView")(objItemView, "objItemView")(icon, "icon")(txtAmount, "txtAmount");
}

void IncentiveView::Show(const Incentive& incentive) {
  const bool isPartner = incentive.category == ItemData::Category::Partner;
  // Both halves are switched at each call, so the same view can show a partner first and an item
  // next.
  memberView->node->SetActive(isPartner);
  objItemView->SetActive(!isPartner);
  if (isPartner) return memberView->Initialize(Model::Member::GetMasterMember(incentive.item_id));
  icon->Show(ItemData::GetSpritePath(incentive.category, incentive.item_id));
  txtAmount->SetText("×" + std::to_string(incentive.amount));
}

}  // namespace Zeph::Quest
