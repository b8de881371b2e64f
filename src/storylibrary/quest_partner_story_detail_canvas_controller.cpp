/*
 * Runs two pages: one partner with the routes of his story, and the episodes of one route. The
 * first fills its texts and route panels, waits for the figure and then fades in; a tap on a panel
 * opens the stories on the card or tells why the route is unread. The second lists the episodes in
 * order and replays those that are open. Both get their card from CardOf, which makes one up if
 * the player has none, and both go back when they have no arguments.
 */
#include "storylibrary/quest_partner_story_detail_canvas_controller.h"

#include <memory>
#include <optional>

#include "core/util_string.h"
#include "data/partners/member.h"
#include "data/partners/user_member_custom.h"
#include "data/tables/partners.h"
#include "engine/figure/layered_figure.h"
#include "engine/scene/node.h"
#include "engine/scene/part_of.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "engine/widgets/image.h"
#include "engine/widgets/label.h"
#include "engine/widgets/layout_group.h"
#include "partner/char_detail_story_canvas_controller.h"
#include "partner/route_stories.h"
#include "quest/data_access.h"
#include "storylibrary/quest_partner_story_canvas_controller.h"
#include "ui/input/ui_click_extension.h"
#include "ui/lists/row_picture.h"
#include "ui/lists/scroll_list_controller.h"
#include "ui/partners/member_figure.h"
#include "ui/partners/shadow.h"

namespace Zeph::Quest::Memory::Partner {
namespace {

using HaveChara = CharaStoryData::HaveChara;
using Model::Member;
using Zeph::Partner::NovelType;

const Kind<Detail::CanvasController> detailKind("PartnerMemoryDetailCanvasController");
const Kind<Tale::CanvasController> taleKind("PartnerMemoryTaleCanvasController");

constexpr Color closedColor{0.3f, 0.3f, 0.3f, 1};
/// The moon's colour behind a partner whom the player hasn't met.
constexpr Color unmetMoon{0.37f, 0.53f, 0.89f, 1};

/// The player's card of this route, or a new one when he hasn't got it.
Row<User_Member> CardOf(const HaveChara& road) {
  if (const Row<User_Member> card = Member::GetCardOf(road.member_id)) return card;
  User_Member card;
  // Integer division clears the last digit, so a route with the id 1234 gets the card 1230. The
  // card exists just in memory, with the normal status.
  card.member_id = road.member_id / 10 * 10;
  card.novel_status = static_cast<int>(GameConfig::Member::NovelStatus::Normal);
  return std::make_shared<const User_Member>(card);
}

}  // namespace

// ---------------------------------------------------------------- one partner

namespace Detail {

void CanvasController::Wire(Wires& w) {
  w(illust, "illust")(imgMoon, "imgMoon")(imgPlate, "imgPlate")(goName, "goName")(charaName, "charaName");
  w(subName, "subName")(flavor, "flavor")(cvName, "cvName")(roads, "road");
}

/// Opened first, the page shows the first partner.
std::any CanvasController::PreSetArgs() {
  const auto partners = DataAccess::GetMemoryMember();
  // Without partners the result is empty, and OnStart then goes back.
  return partners.empty() ? std::any() : Args{partners.front()};
}

void CanvasController::OnStart() {
  const auto* given = FindArgs<Args>();
  if (!given) return StartPrevScene();
  // Kept in the page because ShowPartner, Come and the taps read it later.
  sceneArgs = *given;
  SetPrevArgs(Top::CanvasController::Args{sceneArgs.scroll_poz});
  ShowPartner();
  StartRoutine(Come());
}

Routine CanvasController::Come() {
  // The figure has to be there before the shadow can be laid on it: GetFirstBelow is dereferenced
  // right after this wait.
  co_await illust->Show(Member::GetMasterMember(sceneArgs.data.member_id), "smile");
  if (!sceneArgs.data.IsMet()) {
    ShowShadow(*illust->node->GetFirstBelow<engine::LayeredFigure>(), true);
    imgMoon->SetColor(unmetMoon);
  }
  StartFadeInEffect();
}

void CanvasController::ShowPartner() {
  const CharaStoryData& partner = sceneArgs.data;
  charaName->SetText(partner.chara_name);
  subName->SetText(partner.chara_kana);
  // The plate takes the width of the name block and keeps its height. It is measured after both
  // names are set, or it would fit the earlier texts.
  imgPlate->node->SetSize({goName->PreferredSize().x, imgPlate->node->Size().y});
  flavor->SetText(partner.description);
  cvName->SetText(UtilString::Format("CV. {0}", partner.cv_actor));
  // All panels are hidden first, because a partner may lack some routes; ShowRoad turns on those
  // he has.
  for (const auto& panel : roads) panel->SetActive(false);
  for (const HaveChara& road : partner.Routes()) {
    // The status counts from 1 and the panels from 0, so status 1 belongs to panel 0.
    ShowRoad(*roads.at(static_cast<size_t>(road.novelStatus) - 1), road);
  }
}

void CanvasController::ShowRoad(Node& panel, const HaveChara& road) {
  const int read = Member::GetClearStoryCount(road.member_id, road.novelStatus);
  const auto all = Member::GetQuestMembers(road.member_id, road.novelStatus).size();
  // A quest_id of 0 stands for a route of which nothing has been read.
  const bool isRead = road.quest_id != 0;
  // A route that was read counts as open without a look at the card; the conditions are checked
  // just for unread ones.
  const bool isOpen = isRead || Zeph::Partner::IsRouteOpen(UserMemberCustom(*CardOf(road)), road.novelStatus);
  panel.SetActive(true);
  PartOf<RowPicture>(panel, "chara").Show(Member::GetImageData(road.member_id).GetFacePath(road.novelStatus));
  PartOf<Image>(panel, "moon").SetColor(isOpen ? White : closedColor);
  PartOf<Image>(panel, "chara").SetColor(isOpen ? White : closedColor);
  // The shadow needs both: a closed route and a partner not yet met. If he has been met, a closed
  // route is merely darkened by closedColor.
  ShowShadow(PartOf<Image>(panel, "chara"), !isOpen && !sceneArgs.data.IsMet());
  // Two of five stories read gives "2/5".
  PartOf<Label>(panel, "storyCount").SetText(isRead ? UtilString::Format("{0}/{1}", read, all) : "未読");
  PartOf<Node>(panel, "opened").SetActive(isOpen);
  PartOf<Node>(panel, "unopened").SetActive(!isOpen);
  // isRead keeps an unread route without episodes, 0 of 0, from looking complete.
  PartOf<Node>(panel, "storyComplete").SetActive(isRead && read == static_cast<int>(all));
  // The route is copied into the handler, which runs long after the loop in ShowPartner has ended.
  OnTap(PartOf<Button>(panel), *this, [this, road] { OnClickStory(road); });
}

/// What was read can be read again; unread stories are opened from the card.
void CanvasController::OnClickStory(const HaveChara& road) {
  const Row<User_Member> card = CardOf(road);
  if (road.quest_id != 0) {
    // sceneArgs goes along so that the way back leads to this partner and still knows the shelf
    // before it.
    return GoTo<Zeph::Partner::CharDetailStoryCanvasController>({card, road.novelStatus, sceneArgs});
  }
  Zeph::Partner::WhyUnread(UserMemberCustom(*card), road.novelStatus).Show();
}

}  // namespace Detail

// ---------------------------------------------------------------- the episodes of a route

namespace Tale {

void CanvasController::Wire(Wires& w) { w(scroller, "scroller"); }

std::any CanvasController::PreSetArgs() {
  const auto partners = DataAccess::GetMemoryMember();
  // The normal route of the first partner is the default. It may be missing, so it is checked
  // before it is dereferenced.
  return partners.empty() || !partners.front().normal ? std::any() : Args{*partners.front().normal};
}

void CanvasController::OnStart() {
  const auto* given = FindArgs<Args>();
  if (!given) return StartPrevScene();
  // A copy, because the tap handler below needs the arguments after OnStart has returned.
  const Args shown = *given;
  SetPrevArgs(shown.return_data);
  const Row<User_Member> card = CardOf(shown.data);
  const int level = Member::GetLevel(*card, true);

  auto stories = shown.data.storyList;
  // Sorts a copy by episode; those with equal numbers keep their order.
  std::ranges::stable_sort(stories, {}, &CharaStoryData::StoryData::episode_id);
  // Gives the reason why an episode is closed, or an empty text if it is open. The level is tested
  // first: a story for level 20 names that level to a player at 15, while at 20 it depends on
  // whether its quest is cleared.
  const auto whyClosed = [level](const CharaStoryData::StoryData& story) -> std::string {
    if (story.lv > level) return UtilString::Format("必要パートナーレベル:{0}", story.lv);
    return DataAccess::IsClear(story.quest_id) ? "" : "未解放";
  };
  const auto draw = [whyClosed](ListRow& row, const CharaStoryData::StoryData& story) {
    auto& button = row.Part<Button>();
    const std::string why = whyClosed(story);
    // The reason takes the place of the episode's number, and the title stays hidden while the
    // episode is closed.
    button.SetStyle(why.empty() ? "memory-ending" : "rich-row-locked");
    button.SetText(why.empty() ? UtilString::Format("第{0}話", story.episode_id) : why);
    button.SetNote(why.empty() ? story.title : "");
  };
  scroller->SetDataList(stories, draw).OnTap(*this, [=, this](const CharaStoryData::StoryData& story) {
    // Closed rows are listed and can be tapped, so the same test has to stop them here.
    if (!whyClosed(story).empty()) return;
    const auto asRead = std::make_shared<User_Member>(Zeph::Partner::OnRoute(*card, shown.data.novelStatus));
    // The story gets the card as it is on this route, and these arguments bring the player back to
    // the same list.
    Novel::StoryStart::ReadAgain(story.stage_id, asRead, Novel::StoryStart::FromPage(*this, shown));
  });
}

}  // namespace Tale
}  // namespace Zeph::Quest::Memory::Partner
