/*
 * Shows new stories in two tabs, one for the player's cards and one for tales between partners.
 * OnStart has the user model gather the new stories, sets the badges, binds the buttons and opens
 * the tab named in the arguments. From then on ShowTab does the switching: it has ShowPartners or
 * ShowRelations fill a list, and the number of rows they return decides whether the empty text and
 * the tools appear. The member shown remembers the open tab for the handlers that depend on it.
 */
#include "closed/quest/quest_new_story_tabs_canvas_controller.h"

#include <algorithm>

#include "closed/storylibrary/quest_relation_story_top_canvas_controller.h"
#include "closed/storylibrary/relation_confirm_dialog_chain.h"
#include "closed/storylibrary/relation_data.h"
#include "core/message_config.h"
#include "core/util_string.h"
#include "data/partners/member.h"
#include "data/partners/user_member_custom.h"
#include "data/tables/stories.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "engine/widgets/toggle.h"
#include "game/game_manager.h"
#include "partner/char_detail_story_canvas_controller.h"
#include "quest/incentive_table.h"
#include "quest/quest_incentive_top_canvas_controller.h"
#include "scenario/story_start.h"
#include "shop/shop_canvas_controller.h"
#include "storylibrary/new_story_tools.h"
#include "storylibrary/quest_partner_story_canvas_controller.h"
#include "ui/dialogs/common_dialog.h"
#include "ui/input/ui_click_extension.h"
#include "ui/lists/scroll_list_controller.h"
#include "ui/partners/member_thumbnail_view.h"
#include "ui/widgets/badge.h"

namespace Zeph::Quest::New {
namespace {

const Kind<CanvasController> kind("NewStoryTabsCanvasController");

using Card = Model::UserModel::Card;

// The order of the enum is the order of the wired toggles and lists: PARTNER is 0, RELATION is 1.
// A change in one needs the same change in the other.
size_t PlaceOf(NewStoryTabType tab) { return static_cast<size_t>(tab); }

void DrawPartner(ListRow& row, const Card& card) {
  // Looks for an episode beyond the card's own quest_id: with 12 on the card and episodes 11, 12
  // and 13, it is 13. That is the nearest one as long as the episodes stand in rising order. With
  // none left, the title is empty.
  const auto next =
      card->mQuestMembers.Find([&](const m_Quest_Member& episode) { return episode.quest_id > card->quest_id; });
  const auto quest = card->mstQuests.Find(&m_Quest::quest_id, next ? next->quest_id : 0);
  row.Part<Button>().SetText(next ? UtilString::Format("第{0}話", next->episode_id) : "");
  row.Part<Button>().SetNote(quest ? quest->name : "");
  row.Part<MemberThumbnailView>("card").Initialize(card->userMember);
  row.Part<Node>("new").SetActive(card->isNewStory);
}

void DrawRelation(ListRow& row, const RelationTaleData& tale) {
  const std::string episode = UtilString::Format("第{0}話", tale.episode_id);
  const std::string key = UtilString::Format("　ブックキー{0}本で解放", tale.book_key);
  row.Part<Button>().SetText(tale.is_open ? episode : episode + key);
  row.Part<Button>().SetNote(tale.title);
  // Calling front() on an empty vector is undefined, hence the 0.
  const int first = tale.member_id_list.empty() ? 0 : tale.member_id_list.front();
  row.Part<MemberThumbnailView>("card").Initialize(Model::Member::GetMasterMember(first));
  row.Part<Node>("new").SetActive(true);
}

}  // namespace

void CanvasController::Wire(Wires& w) {
  w(tabs, "tab")(badges, "badge")(lists, "list")(goTools, "goTools")(centerText, "centerText");
  w(btnAlreadyRead, "btnAlreadyRead")(btnReward, "btnReward");
}

void CanvasController::OnStart() {
  // Comes before the list is read below, since the badge counts what this call has prepared.
  GameManager::Instance()->userModel->SetNewStory();
  const auto& cards = GameManager::Instance()->userModel->newStoryUserMember;
  // Counts the cards marked as new, not all in the list, so the badge can show less than the tab
  // has rows.
  badges.at(0)->SetNum(static_cast<int>(std::ranges::count(cards, true, &UserMemberCustom::isNewStory)));
  badges.at(1)->SetNum(static_cast<int>(DataAccess::GetRelationNew().size()));
  btnReward->node->SetActive(DataAccess::HasIncentives());
  BindButtons();
  const NewStoryTabType first = GetArgs<Args>().tab;
  // Switched on before the handlers are attached, so that this doesn't draw the tab; the call at
  // the end does it once.
  tabs.at(PlaceOf(first))->SetOn(true);
  for (const NewStoryTabType tab : {NewStoryTabType::PARTNER, NewStoryTabType::RELATION}) {
    OnSwitch(*tabs.at(PlaceOf(tab)), *this, [this, tab](bool isChosen) {
      // Acts for the toggle that goes on and ignores the one that goes off, so a change of tab
      // draws once.
      if (isChosen) ShowTab(tab);
    });
  }
  ShowTab(first);
}

void CanvasController::BindButtons() {
  // The tools are begun before the first ShowTab, which asks them for their cards.
  goTools->Begin();
  // Refills the list alone. Whether the tools are visible was settled by ShowTab, so a choice that
  // leaves no cards doesn't hide them, and it can be undone.
  goTools->changed.Subscribe(*this, [this] { ShowPartners(); });
  OnTap(*btnReward, *this, [this] { GoTo<IncentiveTopCanvasController>(); });
  OnTap(*btnAlreadyRead, *this, [this] {
    // Reads the open tab at the time of the tap, so one handler serves both.
    shown == NewStoryTabType::PARTNER ? GoTo<Memory::Partner::Top::CanvasController>()
                                      : GoTo<Relation::TopCanvasController>();
  });
}

void CanvasController::ShowTab(NewStoryTabType tab) {
  shown = tab;
  const bool isPartner = tab == NewStoryTabType::PARTNER;
  const int count = isPartner ? ShowPartners() : ShowRelations();
  for (size_t i = 0; i < lists.size(); ++i) lists[i]->node->SetActive(i == PlaceOf(tab));
  goTools->node->SetActive(isPartner && count > 0);
  centerText->SetActive(count == 0);
  // The partners' tab has this button in any case, the other one only if there are stories to lead
  // to.
  btnAlreadyRead->node->SetActive(isPartner || !DataAccess::GetRelationStory().empty());
  btnAlreadyRead->SetText(isPartner ? "パートナーストーリー一覧" : "交流ストーリー一覧");
}

int CanvasController::ShowPartners() {
  const auto cards = goTools->Cards();
  lists.front()->SetDataList(cards, DrawPartner).OnTap(*this, [this](const Card& card) {
    GoTo<Partner::CharDetailStoryCanvasController>({card->userMember, card->novelType, {}});
  });
  return static_cast<int>(cards.size());
}

int CanvasController::ShowRelations() {
  const auto tales = DataAccess::GetRelationNew();
  lists.back()->SetDataList(tales, DrawRelation).OnTap(*this, [this](const auto& tale) { OnClickRelation(tale); });
  return static_cast<int>(tales.size());
}

void CanvasController::OnClickRelation(const RelationTaleData& tale) {
  if (!tale.is_open) {
    using RelationConfirmDialogChain::Outcome;
    const auto goOn = [this](Outcome outcome) {
      // Drawing the tab again fetches the tales anew, so that the released one can appear as open.
      // An outcome other than these two leaves the page as it is.
      if (outcome == Outcome::Released) ShowTab(NewStoryTabType::RELATION);
      if (outcome == Outcome::Shop) GoTo<Shop::ShopCanvasController>();
    };
    return RelationConfirmDialogChain::ShowDialog(tale, WhileThere(*this, goOn));
  }
  // A fight can't be played.
  const StepStage* stage = tale.GetActiveStage();
  if (!stage) return CommonDialog::OkOnly("", MessageConfig::NOT_YET_MESSAGE);
  // Passing the open tab brings the player back to it, not to the default one.
  Novel::StoryStart::Read(stage->stage_id, nullptr, Novel::StoryStart::FromPage(*this, Args{shown}));
}

}  // namespace Zeph::Quest::New
