/*
 * Lists the cards with new stories and opens the story page of the one tapped. OnStart refreshes
 * the new stories, decides between the tools and the empty text, and starts the tools before it
 * asks them for cards. From then on each change of filter or switch runs ShowStories again. The
 * scroll offset travels to the story page and back in Args.
 */
#include "storylibrary/quest_new_story_canvas_controller.h"

#include "data/master_data_pack.h"
#include "data/partners/user_member_custom.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "game/game_manager.h"
#include "partner/char_detail_story_canvas_controller.h"
#include "quest/quest_incentive_top_canvas_controller.h"
#include "storylibrary/new_story_tools.h"
#include "ui/input/ui_click_extension.h"
#include "ui/lists/scroll_list_controller.h"
#include "ui/partners/member_thumbnail_view.h"

namespace Zeph::Library {
namespace {

const Kind<QuestNewStoryCanvasController> kind("QuestNewStoryCanvasController");

using Card = Model::UserModel::Card;

std::string NextStoryOf(const UserMemberCustom& card) {
  // Looks for an episode with a higher quest_id than the card's. With the card at 5 and episodes
  // 4, 5 and 7, that is 7. If there is none, 0 is looked up instead, and a quest that isn't found
  // leaves the note empty.
  const auto next =
      card.mQuestMembers.Find([&](const m_Quest_Member& episode) { return episode.quest_id > card.quest_id; });
  const auto quest = card.mstQuests.Find(&m_Quest::quest_id, next ? next->quest_id : 0);
  return quest ? quest->name : "";
}

void DrawStory(ListRow& row, const Card& card) {
  row.Part<Button>().SetText(card->master->name);
  row.Part<Button>().SetNote(NextStoryOf(*card));
  row.Part<MemberThumbnailView>("card").Initialize(card->userMember);
  row.Part<Node>("new").SetActive(card->isNewStory);
}

}  // namespace

void QuestNewStoryCanvasController::Wire(Wires& w) {
  w(btnReward, "btnReward")(goTools, "goTools")(txtNoNewStory, "txtNoNewStory");
  w(scrollController, "scrollController");
}

void QuestNewStoryCanvasController::OnStart() {
  GameManager& game = *GameManager::Instance();
  // Has to come before newStoryUserMember is read below and before Begin builds its model.
  game.userModel->SetNewStory();
  const bool hasStories = !game.userModel->newStoryUserMember.empty();
  goTools->node->SetActive(hasStories);
  txtNoNewStory->SetActive(!hasStories);
  btnReward->node->SetActive(!game.master->m_album_incentive.empty());
  OnTap(*btnReward, *this, [this] { GoTo<Quest::IncentiveTopCanvasController>(); });
  goTools->Begin();
  goTools->changed.Subscribe(*this, [this] { ShowStories(); });
  // Begin doesn't emit changed, so the first list is drawn here.
  ShowStories();
  // Set after the list is filled, so that there are rows to scroll over.
  scrollController->scroller->SetOffset(GetArgs<Args>().offset);
}

void QuestNewStoryCanvasController::ShowStories() {
  scrollController->SetDataList(goTools->Cards(), DrawStory).OnTap(*this, [this](const Card& card) {
    // Read at the tap, so it holds the place where the player has scrolled to by then.
    const Args back{scrollController->scroller->Offset()};
    GoTo<Partner::CharDetailStoryCanvasController>({card->userMember, card->novelType, back});
  });
}

}  // namespace Zeph::Library
