/*
 * Fills the page of one kind of reward and switches it between what is ahead and what has been
 * received. The kind comes with the arguments and picks a Role, a set of functions and texts, so
 * the rest of the code is the same for both kinds. Each switch goes through ReloadList, which
 * fetches both lists again and sets the parts of the page that depend on them; the text of the
 * count is written once, in OnStart.
 */
#include "quest/quest_incentive_list_canvas_controller.h"

#include "core/util_string.h"
#include "data/partners/member.h"
#include "data/tables/partners.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "engine/widgets/label.h"
#include "quest/incentive_view.h"
#include "ui/input/ui_click_extension.h"
#include "ui/lists/scroll_list_controller.h"

namespace Zeph::Quest {
namespace {

const Kind<IncentiveListCanvasController> kind("IncentiveListCanvasController");

/// What a page shows and says of its kind.
struct Role {
  std::vector<Incentive> (*received)();
  std::vector<Incentive> (*noReceived)();
  DataAccess::IncentiveCount (*count)();
  const char *titleName, *haveCountMsg, *condition;
};

constexpr Role PartnerRole{DataAccess::GetMemberIncentive4Received,
                           DataAccess::GetMemberIncentive4NoReceived,
                           DataAccess::GetMemberCount,
                           "パートナー報酬",
                           "これまでに出会ったパートナー：{0}人",
                           "{0}人と出会う"};
constexpr Role StoryRole{DataAccess::GetStoryIncentive4Received,
                         DataAccess::GetStoryIncentive4NoReceived,
                         DataAccess::GetStoryCount,
                         "ストーリー報酬",
                         "これまでに見たストーリー：{0}話",
                         "{0}話を読む"};

const Role& RoleOf(IncentiveType type) { return type == IncentiveType::STORY ? StoryRole : PartnerRole; }

std::string NameOf(const Incentive& incentive) {
  if (incentive.category != ItemData::Category::Partner)
    return ItemData::GetName(incentive.category, incentive.item_id);
  const auto card = Model::Member::GetMasterMember(incentive.item_id);
  // A card that isn't found leaves the name empty.
  return card ? card->name : "";
}

}  // namespace

void IncentiveListCanvasController::Wire(Wires& w) {
  w(count, "count")(btnReceive, "btnReceive")(scroller, "scroller")(txtEmpty, "txtEmpty")(message, "message");
}

void IncentiveListCanvasController::OnStart() {
  // Must come first, since each RoleOf below reads it.
  type = GetArgs<Args>().type;
  ChangeTitle(RoleOf(type).titleName);
  count->SetText(UtilString::Format(RoleOf(type).haveCountMsg, RoleOf(type).count().have));
  OnTap(*btnReceive.front(), *this, [this] { ReloadList(true); });
  OnTap(*btnReceive.back(), *this, [this] { ReloadList(false); });
  ReloadList(false);
}

void IncentiveListCanvasController::ReloadList(bool isReceived) {
  const auto received = RoleOf(type).received(), ahead = RoleOf(type).noReceived();
  const auto& shown = isReceived ? received : ahead;
  // Both lists are needed even though one is shown: an empty side keeps its button if the other
  // side has something. With none received and 3 ahead, the received side shows its message and
  // the way back.
  const bool isThereAny = !received.empty() || !ahead.empty();
  count->node->SetActive(isThereAny);
  btnReceive.front()->node->SetActive(isThereAny && !isReceived);
  btnReceive.back()->node->SetActive(isThereAny && isReceived);
  txtEmpty->SetActive(shown.empty());
  message->SetText(!isThereAny  ? "表示できる報酬はありません"
                   : isReceived ? "獲得済の報酬はありません"
                                : "報酬は全て獲得済です");
  // condition and isReceived are captured by value, so the function doesn't hang on locals of
  // ReloadList if it is called after the return.
  scroller->SetDataList(shown,
                        [condition = RoleOf(type).condition, isReceived](ListRow& row, const Incentive& incentive) {
                          row.Part<IncentiveView>("reward").Show(incentive);
                          row.Part<Label>("name").SetText(NameOf(incentive));
                          row.Part<Label>("condition").SetText(UtilString::Format(condition, incentive.cond_count));
                          // Set both ways, so that a row filled once for one side also suits the
                          // other.
                          row.Part<Node>("received").SetActive(isReceived);
                        });
}

}  // namespace Zeph::Quest
