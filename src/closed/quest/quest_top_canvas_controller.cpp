/*
 * The entrance to the quests: it shows the active partner with his next episode, marks running
 * campaigns and leads on to the story or to the choice of a partner. OnStart forgets the arguments
 * of the book page, binds the buttons, fills the page and then starts Open, which fades it in when
 * the partner's pictures are there. IsPartnerWanted is asked both when the main button is labelled
 * and when it is tapped, so that its text and its effect agree.
 */
#include "closed/quest/quest_top_canvas_controller.h"

#include "closed/quest/banner.h"
#include "closed/quest/campaign.h"
#include "closed/quest/map_data.h"
#include "closed/quest/partner_view.h"
#include "closed/quest/profile.h"
#include "closed/quest/quest_free_renewal_canvas_controller.h"
#include "data/master_data_pack.h"
#include "data/packs.h"
#include "data/user_data_pack.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "engine/widgets/label.h"
#include "engine/widgets/pager.h"
#include "quest/quest_chara_select_canvas_controller.h"
#include "scenario/story_start.h"
#include "ui/dialogs/common_dialog.h"
#include "ui/input/ui_click_extension.h"
#include "ui/widgets/badge.h"

namespace Zeph::Quest::Top {
namespace {

const Kind<QuestTopCanvasController> kind("QuestTopCanvasController");

using CharaSelect::CharaSelectCanvasController;
using CharaSelect::CharaSelectType;

constexpr const char* changeQuestion =
    "メインパートナーを\n変更しますか？\n\n"
    "<color=#ff3f5a>※パートナーを変更しても\nメインストーリーの進行状況は\n保持されます</color>";

/// Before his first story, and after each that he has read to its end, the player chooses whose comes next.
bool IsPartnerWanted() {
  const auto way = GetActiveUserQuest(User());
  return !way || way->active_quest_id == 0;
}

// Chapter 0 gives 導入章, 3 gives 3章 and 9 gives 最終章.
std::string ChapterText(int chapter) {
  return (chapter == 9 ? "最終" : chapter == 0 ? "導入" : std::to_string(chapter)) + "章";
}

}  // namespace

void QuestTopCanvasController::Wire(Wires& w) {
  w(btnMainQuest, "btnMainQuest")(btnFreeQuest, "btnFreeQuest")(btnYoubiQuest, "btnYoubiQuest");
  w(btnIkuseiQuest, "btnIkuseiQuest")(btnEventQuest, "btnEventQuest");
  w(btnChangeCharacter, "btnChangeCharacter")(btnProfile, "btnProfile");
  w(mainQuestCampaignBadge, "mainQuestCampaignBadge")(freeQuestCampaignBadge, "freeQuestCampaignBadge");
  w(youbiCampaignBadge, "youbiCampaignBadge")(ikuseiCampaignBadge, "ikuseiCampaignBadge");
  w(view, "view")(nextStory, "nextStory")(bannerScrollView, "bannerScrollView");
}

void QuestTopCanvasController::OnStart() {
  onPrevClick = [this] { StartPrevSceneBySelect("Home"); };
  // Coming through here ends the memory of the last visit, so the book page won't take up its old
  // kind, partner or map.
  QuestFreeRenewalCanvasController::ClearArgs();
  BindButtons();
  ShowStory();
  ShowCampaigns();
  // Started last, because ShowStory has to ask for the pictures before there is something to wait
  // for.
  StartRoutine(Open());
}

/// The page appears once its pictures have come.
Routine QuestTopCanvasController::Open() {
  co_await Until([this] { return !view->IsComing(); });
  SetFadeEffectSkip(false);
  StartFadeInEffect();
}

void QuestTopCanvasController::BindButtons() {
  OnTap(*btnMainQuest, *this, [this] { OnClickMainQuest(); });
  OnTap(*btnFreeQuest, *this, [] { CommonDialog::Closed("", "メインクエストを\n進めると解放されます"); });
  OnTap(*btnIkuseiQuest, *this, [] { CommonDialog::Closed("", "現在開催中の\n育成クエストはありません"); });
  for (const auto& closed : {btnYoubiQuest, btnEventQuest}) OnTap(*closed, *this, [] {});  // they only sound
  OnTap(*btnChangeCharacter, *this, [this] { OnClickChangeCharacter(); });
  // The partner is looked up at the tap, not when the button is bound.
  OnTap(*btnProfile, *this, [] { Profile::ShowProfile(DataAccess::GetActiveMainChara()); });
}

void QuestTopCanvasController::ShowStory() {
  const auto partner = DataAccess::GetActiveMainChara();
  btnProfile->node->SetActive(partner != nullptr);
  btnChangeCharacter->node->SetActive(partner != nullptr);
  // Without a next story the label keeps the text it had.
  const auto next = DataAccess::GetLatestProgressStory();
  if (next) nextStory->SetText(ChapterText(next->chapter_id) + std::to_string(next->episode_id) + "話から");
  if (partner) view->Show(*partner, DataAccess::GetMap());
  // Leaves before the button's state is touched or the active quest is read: with no story under
  // way, the tap has to lead to the choice of a partner.
  if (IsPartnerWanted()) return btnMainQuest->SetNote("パートナーを選ぶ");
  // Before a fight the story stands still.
  UIClickExtension::SetPushable(*btnMainQuest, next && next->quest_id == DataAccess::GetActiveQuest()->quest_id);
}

void QuestTopCanvasController::ShowCampaigns() {
  const Campaign::QuestCampaign campaign;
  // The badge serves as a mark: it gets 1 however many campaigns the category has, and 0 for none.
  const auto show = [&](Badge& badge, int category) { badge.SetNum(campaign.HasCampaign(category) ? 1 : 0); };
  show(*mainQuestCampaignBadge, 1);
  show(*freeQuestCampaignBadge, 2);
  show(*youbiCampaignBadge, 7);
  show(*ikuseiCampaignBadge, 8);
  const auto banners = campaign.GetBannerIds();
  // Without banners the whole pager is hidden, not left as an empty frame.
  bannerScrollView->node->SetActive(!banners.empty());
  for (const int banner : banners) BannerCreator::Create(banner, *bannerScrollView->Content());
}

// ---------------------------------------------------------------- what one can do here

void QuestTopCanvasController::OnClickMainQuest() {
  // Asked anew at the tap; with no story under way there is no next stage to read.
  if (IsPartnerWanted()) return GoTo<CharaSelectCanvasController>({.type = CharaSelectType::MAIN_QUEST});
  Novel::StoryStart::Read(Novel::StoryStart::NextStage(), nullptr, Novel::StoryStart::FromPage(*this));
}

void QuestTopCanvasController::OnClickChangeCharacter() {
  // Agreeing doesn't change the partner yet. It opens the same page as the first choice does, but
  // with CHARA_CHANGE in place of MAIN_QUEST.
  const auto goOn = [this] { GoTo<CharaSelectCanvasController>({.type = CharaSelectType::CHARA_CHANGE}); };
  CommonDialog::ConfirmDialog("メインパートナー変更確認", changeQuestion, WhileThere(*this, goOn));
}

}  // namespace Zeph::Quest::Top
