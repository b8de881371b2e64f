/*
 * Shows for partners and for stories one button with the next reward and the way to it, each
 * leading to the list of its kind. OnStart gathers rewards and counts and hands them to UpdateUI,
 * which falls back to the last reward once nothing is ahead and hides the button if there is none
 * at all.
 */
#include "quest/quest_incentive_top_canvas_controller.h"

#include "core/util_string.h"
#include "engine/scene/part_of.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "engine/widgets/image.h"
#include "engine/widgets/label.h"
#include "quest/incentive_view.h"
#include "quest/quest_incentive_list_canvas_controller.h"
#include "ui/input/ui_click_extension.h"

namespace Zeph::Quest {
namespace {

const Kind<IncentiveButton> buttonKind("IncentiveButton");
const Kind<IncentiveTopCanvasController> kind("IncentiveTopCanvasController");

}  // namespace

void IncentiveButton::Wire(Wires& w) {
  w(reward, "reward")(textGroupCond, "textGroupCond")(alreadyGetText, "alreadyGetText")(bar, "bar");
  w(txtCount, "txtCount")(nextIncentive, "nextIncentive").Set(unit, "unit");
}

void IncentiveButton::UpdateUI(const std::optional<Incentive>& next, const std::optional<Incentive>& last,
                               const DataAccess::IncentiveCount& count) {
  const auto& shown = next ? next : last;
  node->SetActive(shown.has_value());
  if (!shown) return;
  reward->Show(*shown);
  textGroupCond->SetActive(next.has_value());
  alreadyGetText->node->SetActive(!next);
  if (!next) return;
  const auto [have, total] = count;
  // With have 7, total 20 and the next reward at 10, the texts say 7/20 and 3, and the bar stands
  // at 0.7: it fills towards the next reward, not the total. next has to be still ahead, with a
  // cond_count above have, which also keeps the divisor from being 0.
  txtCount->SetText(UtilString::Format("{0}/{1}{2}", have, total, unit));
  nextIncentive->SetText(UtilString::Format("{0}{1}", next->cond_count - have, unit));
  bar->SetFillAmount(static_cast<float>(have) / static_cast<float>(next->cond_count));
}

void IncentiveTopCanvasController::Wire(Wires& w) {
  w(bPartner, "bPartner")(bStory, "bStory")(txtEmpty, "txtEmpty");
}

void IncentiveTopCanvasController::OnStart() {
  using namespace DataAccess;
  bPartner->UpdateUI(GetNextMemberIncentive(), GetLastMemberIncentive(), GetMemberCount());
  bStory->UpdateUI(GetNextStoryIncentive(), GetLastStoryIncentive(), GetStoryCount());
  txtEmpty->SetActive(!HasIncentives());
  const auto bind = [this](const IncentiveButton& button, IncentiveType type) {
    OnTap(PartOf<Button>(*button.node), *this, [this, type] { GoTo<IncentiveListCanvasController>({type}); });
  };
  bind(*bPartner, IncentiveType::PARTNER);
  bind(*bStory, IncentiveType::STORY);
}

}  // namespace Zeph::Quest
