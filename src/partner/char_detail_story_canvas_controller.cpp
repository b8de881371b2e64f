/*
 * Lists the stories of one card route by route and starts the one that the player confirms.
 * OnStart refreshes the card, picks a route and calls ShowRoute, which gathers the stories for
 * ShowStories; a touched row goes through OnClick and its question to StartStory. The methods
 * share sceneArgs, which holds the card and the shown route and is copied by OpenStory as the way
 * back. Opened from the library, the page lists read stories and has its own test for open routes.
 */
#include "partner/char_detail_story_canvas_controller.h"

#include <algorithm>

#include "core/message_config.h"
#include "data/partners/member.h"
#include "data/partners/user_member_custom.h"
#include "engine/app.h"
#include "engine/scene/node.h"
#include "engine/scene/part_of.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "engine/widgets/image.h"
#include "partner/route_stories.h"
#include "partner/secret_story_release.h"
#include "ui/dialogs/dialog_manager.h"
#include "ui/dialogs/simple_dialog.h"
#include "ui/input/ui_click_extension.h"
#include "ui/lists/row_picture.h"
#include "ui/lists/scroll_list_controller.h"
#include "ui/partners/small_figure.h"

namespace Zeph::Partner {
namespace {

const Kind<CharDetailStoryCanvasController> kind("CharDetailStoryCanvasController");

/// So many stories leave him room below them.
constexpr size_t shortList = 3;

/// The tint of what is closed.
Color ClosedColor() { return App::Get().styles.ColorNamed("kumoji/0.5"); }

void CloseAll() { DialogManager::Instance()->DismissAll(); }

}  // namespace

void CharDetailStoryCanvasController::Wire(Wires& w) {
  w(scrollController, "scrollController")(txtEmpty, "txtEmpty")(goRoutes, "goRoutes");
  w(btnNormalStory, "btnNormalStory")(btnLawStory, "btnLawStory")(btnChaosStory, "btnChaosStory");
  w(imgNormalStory, "imgNormalStory")(imgLawStory, "imgLawStory")(imgChaosStory, "imgChaosStory");
  w(imgReleaseStoryLaw, "imgReleaseStoryLaw")(imgReleaseStoryChaos, "imgReleaseStoryChaos")(figure, "figure");
}

void CharDetailStoryCanvasController::OnStart() {
  sceneArgs = GetArgs<Args>();
  onPrevClick = [this] { StartPrevScene(sceneArgs.returnData); };
  // Leaves before the tabs are bound, since their handlers dereference the card. Going back works
  // already, because onPrevClick is set above.
  if (!sceneArgs.userMember) return ShowTabs(NovelType::Normal);
  // A story may have moved the card on since the page was opened.
  if (const auto stored = Model::Member::GetUserMember(sceneArgs.userMember->user_member_id)) {
    sceneArgs.userMember = stored;
  }
  OnTap(*btnNormalStory, *this, [this] { OnStoryButtonClick(NovelType::Normal); });
  OnTap(*btnLawStory, *this, [this] { OnStoryButtonClick(NovelType::Law); });
  OnTap(*btnChaosStory, *this, [this] { OnStoryButtonClick(NovelType::Chaos); });
  const UserMemberCustom card(*sceneArgs.userMember);
  ShowRoutes(card);
  if (card.master) figure->Show(*card.master);
  const NovelType wanted = sceneArgs.novelType;
  // A wanted route counts only if it is set and open. Asked for Law while Law is closed, a card on
  // Chaos gets Chaos, and falls to Normal below if Chaos has no stories for it.
  const NovelType route = wanted != NovelType{} && IsOpen(wanted) ? wanted : OwnRoute();
  // A season's card has nothing to read on the route to which it awoke.
  ShowRoute(card.HasStories(route) ? route : NovelType::Normal);
}

// ---------------------------------------------------------------- routes

CharDetailStoryCanvasController::NovelType CharDetailStoryCanvasController::OwnRoute() const {
  // An unset route becomes Normal. ShowRoute needs this: currentNovelType starts unset, so an
  // unset route would look like the one already shown and nothing would be listed.
  const NovelType own = UserMemberCustom(*sceneArgs.userMember).novelType;
  return own == NovelType{} ? NovelType::Normal : own;
}

bool CharDetailStoryCanvasController::IsOpen(NovelType route) const {
  if (route == NovelType::Normal) return true;
  // In the library the card's present route doesn't count, only what was read: a clear count of 0
  // keeps the route closed, 1 opens it.
  if (IsLibrary()) return OnRoute(*sceneArgs.userMember, route).storyClearCount > 0;
  return route == OwnRoute() || UserMemberCustom(*sceneArgs.userMember).IsAnotherStoryReleased();
}

/// A route without stories has neither a tab nor a mark.
void CharDetailStoryCanvasController::ShowRoutes(const UserMemberCustom& card) {
  const auto show = [&](NovelType route, Button& tab, Image& mark) {
    // This is wider than IsOpen, by which a touch is judged. A tab can therefore look opened
    // through IsRouteOpen alone, while touching it still leads past ShowRoute in
    // OnStoryButtonClick.
    const bool isOpen = IsOpen(route) || IsRouteOpen(card, route);
    tab.node->SetActive(card.HasStories(route));
    PartOf<Node>(*tab.node, "opened").SetActive(isOpen);
    PartOf<Node>(*tab.node, "unopened").SetActive(!isOpen);
    mark.node->SetActive(card.HasStories(route));
    mark.SetColor(isOpen ? White : ClosedColor());
  };
  goRoutes->SetActive(card.HasRoads());
  show(NovelType::Law, *btnLawStory, *imgReleaseStoryLaw);
  show(NovelType::Chaos, *btnChaosStory, *imgReleaseStoryChaos);
}

// An open route is shown at once. A closed one gets an explanation in the library, and elsewhere
// leads to its release, with a way back that names no route, so that the page then picks the
// card's own.
void CharDetailStoryCanvasController::OnStoryButtonClick(NovelType route) {
  if (IsOpen(route)) return ShowRoute(route);
  if (IsLibrary()) return WhyUnread(UserMemberCustom(*sceneArgs.userMember), route).Show();
  SecretStoryReleaseController::Initialize(*sceneArgs.userMember, route, OpenStory(true));
}

void CharDetailStoryCanvasController::ShowTabs(NovelType chosen) {
  imgNormalStory->SetActive(chosen == NovelType::Normal);
  imgLawStory->SetActive(chosen == NovelType::Law);
  imgChaosStory->SetActive(chosen == NovelType::Chaos);
}

void CharDetailStoryCanvasController::ShowRoute(NovelType route) {
  // Touching the chosen tab again doesn't rebuild the list.
  if (currentNovelType == route) return;
  // Both are set together: the first for the test above and for replays, the second so that
  // OpenStory brings the player back to this route.
  currentNovelType = sceneArgs.novelType = route;
  ShowTabs(route);
  const UserMemberCustom shown = OnRoute(*sceneArgs.userMember, route);
  // OwnRoute is passed separately because `shown` is made for the chosen route, which may be
  // another.
  ShowStories(IsLibrary() ? GetReadStories(shown) : GetRouteStories(shown, OwnRoute()));
}

// ---------------------------------------------------------------- stories

/// In the library it is listed all the same, and tells this when it is touched.
void CharDetailStoryCanvasController::TellOfMissingStory() {
  DialogManager* dialogs = DialogManager::Instance();
  dialogs->Show(dialogs->CreateBasicDialog(MessageConfig::COMMON_ERROR_TITLE, MessageConfig::NETWORK_DATA_ERROR,
                                           "閉じる", CloseAll));
}

void CharDetailStoryCanvasController::ShowStories(const std::vector<CharDetailListViewData>& stories) {
  // A stageId of 0 marks a story that is missing. Outside the library a single one stops the whole
  // list, and the message comes instead; the rows and the figure are then left as they were.
  const bool isWhole = std::ranges::find(stories, 0, &CharDetailListViewData::stageId) == stories.end();
  if (!isWhole && !IsLibrary()) return TellOfMissingStory();
  txtEmpty->SetActive(stories.empty());
  // Three stories or fewer, none included, leave the figure visible; a fourth hides it.
  figure->node->SetActive(stories.size() <= shortList);
  // Looked up once and copied into the row callback, as the rows of a card share one picture.
  const std::string folder = Model::Member::GetImageData(sceneArgs.userMember->member_id).imgPath;
  const auto draw = [folder](ListRow& row, const CharDetailListViewData& story) {
    auto& button = row.Part<Button>();
    // Locked is tested first, so a locked story looks locked even if it is marked new.
    button.SetStyle(!story.isRelease ? "story-row-locked" : story.isNewStory ? "story-row" : "story-row-read");
    button.SetText(story.title);
    button.SetNote(story.message);
    row.Part<RowPicture>("thumbnail").Show(folder, Model::MemberImage::GetThumbnailPath());
    row.Part<Image>("thumbnail").SetColor(story.isRelease ? White : ClosedColor());
    row.Part<Node>("filterMessage").SetActive(!story.isRelease);
    row.Part<Node>("icon").SetActive(story.isNewStory);
  };
  scrollController->SetDataList(stories, draw).OnTap(*this, [this](const auto& story) { OnClick(story); });
}

void CharDetailStoryCanvasController::OnClick(const CharDetailListViewData& story) {
  if (!story.isRelease) return;
  // Reached only in the library, because elsewhere ShowStories refuses a list with such a story.
  if (story.stageId == 0) return TellOfMissingStory();
  // The answer comes later, when the page may be gone and the story's reference no longer valid.
  // So the page is held as a Ref and tested, and the two values are copied.
  const auto start = [page = Ref(this), stageId = story.stageId, isNew = story.isNewStory] {
    DialogManager::Instance()->Dismiss();
    if (page) page->StartStory(stageId, isNew);
  };
  DialogManager* dialogs = DialogManager::Instance();
  dialogs->Show(dialogs
                    ->CreateBasicDialog("ストーリー再生確認", "このストーリーを再生しますか？", "はい", start,
                                        "いいえ", CloseAll)
                    ->SetSize(DialogSize::SS));
}

void CharDetailStoryCanvasController::StartStory(int stageId, bool isNew) {
  if (isNew) return Novel::StoryStart::Read(stageId, sceneArgs.userMember, OpenStory(true));
  // A replay gets its own copy of the card, made for the shown route, so the player's row isn't
  // touched. A new story gets the row itself.
  const auto asRead = std::make_shared<User_Member>(OnRoute(*sceneArgs.userMember, currentNovelType));
  Novel::StoryStart::ReadAgain(stageId, asRead, OpenStory(false));
}

/// After a new story the page shows the route that it has led to, after a replay the one that it belongs to.
Novel::StoryStart::Ready CharDetailStoryCanvasController::OpenStory(bool isNew) {
  // The route is cleared in a copy, so the open page keeps the one that it shows.
  CharDetailStoryArgs back = sceneArgs;
  if (isNew) back.novelType = {};
  return Novel::StoryStart::FromPage(*this, back);
}

}  // namespace Zeph::Partner
