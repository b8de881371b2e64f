/*
 * Plays a series of sentences, each with a picture, a place for the speaker and perhaps a layout
 * that points at the page. Init picks the rows and starts the base's loading; SetPageView later
 * sets up one page from its row and its layout path. The rows, the paths and the base's pictures
 * share one index, NowPage. isRead links the parts: Say clears it, the finished text sets it, and
 * GoOn turns the page only when it is set.
 */
#include "ui/dialogs/navigation_modal.h"

#include <utility>

#include "core/config/table.h"
#include "data/master_data_pack.h"
#include "data/packs.h"
#include "data/tables/user.h"
#include "data/user_info.h"
#include "engine/app.h"
#include "engine/scene/animator.h"
#include "engine/scene/part_of.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "engine/widgets/image.h"
#include "engine/widgets/label.h"
#include "engine/widgets/touch_field.h"
#include "game/game_manager.h"
#include "ui/dialogs/dialog_manager.h"
#include "ui/dialogs/emphasis_layer_manager.h"
#include "ui/dialogs/navigation_tutorial_component.h"
#include "ui/widgets/custom_text_component.h"

namespace Zeph {
namespace {

const Kind<NavigationModal> kind("NavigationModal");

constexpr const char* NAVIGATION_IMAGE_PATH = "image/navigation/";
constexpr float signSeconds = 0.05f;

/// A page's chara_pos_id.
enum Position { POS_BASE, POS_HIGHEST_UP, POS_UP, POS_CENTER, POS_DOWN, POS_HIGHER_DOWN, POS_HIGHEST_DOWN };

/// So much higher he stands than the layout has him.
constexpr auto naviPosDict = MakeTable<int, float>({{POS_BASE, 100},
                                                    {POS_HIGHEST_UP, 280},
                                                    {POS_UP, 190},
                                                    {POS_CENTER, 100},
                                                    {POS_DOWN, 0},
                                                    {POS_HIGHER_DOWN, -180},
                                                    {POS_HIGHEST_DOWN, -280}});

float HeightOf(int posId) {
  const float* height = naviPosDict.Find(posId);
  // An unknown chara_pos_id gets the base height, 100.
  return height ? *height : *naviPosDict.Find(POS_BASE);
}

}  // namespace

void NavigationModal::Wire(Wires& w) {
  ImageModalBase::Wire(w);
  w(BtnPage, "BtnPage")(BtnSkip, "BtnSkip")(naviCharaTrans, "naviCharaTrans")(naviCharaName, "naviCharaName");
  w(naviCharaMsg, "naviCharaMsg")(cursor, "cursor");
}

void NavigationModal::Awake() {
  ImageModalBase::Awake();
  // Kept before ShowSkip moves the button, which starts from this place on each page.
  skipPlace = BtnSkip->node->GetPlacement();
  OnPush(*BtnPage, [this] { SetNextPage(); });
  OnPush(*BtnSkip, [this] { SetSkipPage(); });
}

bool NavigationModal::Init(GameConfig::Navigation::Group pageId, std::vector<std::string> tutorialObjPaths,
                           Action endCB) {
  pages = Master().m_asset_navigation_message.Where(
      [&](const auto& row) { return row.navigation_message_group_id == static_cast<int>(pageId); });
  naviTutorialObjPathArray = std::move(tutorialObjPaths);
  // Shorter lists are filled up with empty texts and longer ones cut, so that each page has its
  // path: five pages and two paths leave three pages without a layout.
  naviTutorialObjPathArray.resize(pages.size());
  std::vector<std::string> urls;
  for (const auto& page : pages) urls.push_back(NAVIGATION_IMAGE_PATH + page.image_file_name);
  return GetPageImage(std::move(urls), std::move(endCB));
}

// next_message_id counts from 1 and pages from 0: an id of 4 leads to page 3. On the last page the
// step goes beyond the end, which ends the dialog.
void NavigationModal::SetSkipPage() { GoOn(IsLastPage() ? NowPage() + 1 : Page().next_message_id - 1); }

/// Who doesn't want to wait gets the rest of the message first.
void NavigationModal::GoOn(int page) { isRead ? TurnTo(page) : naviCharaMsg->SetTextPlaySpeed(0); }

void NavigationModal::SetPageView() {
  ImageModalBase::SetPageView();
  const m_Asset_Navigation_Message& page = Page();
  naviCharaTrans->SetAnchoredPosition({0, HeightOf(page.chara_pos_id)});
  naviCharaName->SetText(page.chara_name);
  ShowSkip(page.next_message_id != 0);
  PointOut(naviTutorialObjPathArray[NowPage()]);
  Say(Label::Read(page.message));
}

/// Where his head would be below it, it lies on the other side.
void NavigationModal::ShowSkip(bool isThere) {
  Node& button = *BtnSkip->node;
  button.SetActive(isThere);
  button.SetPlacement(skipPlace);
  if (Box::Common(displayImage->node->WorldBounds(), button.WorldBounds()).IsEmpty()) return;
  Node::Placement other = skipPlace;
  // Mirrors it: a pivot of 1 with x -20 becomes pivot and anchors 0 with x 20.
  other.anchorMin.x = other.anchorMax.x = other.pivot.x = 1 - skipPlace.pivot.x;
  other.position.x = -skipPlace.position.x;
  button.SetPlacement(other);
}

/// Each page says anew what is seen of the game, and what can be touched.
void NavigationModal::PointOut(const std::string& layout) {
  DialogManager& dialogs = *DialogManager::Instance();
  // The settings of the last page go first, because Activate below sets the raycast target and may
  // raise a node: undone afterwards, those of the new page would be lost.
  dialogs.ResetBgAlphaRect();
  dialogs.SetRaycastTarget(true);
  EmphasisLayerManager::Instance()->RevertLayer();
  if (dispNaviTutorialObj) dispNaviTutorialObj->Destroy();
  dispNaviTutorialObj = layout.empty() ? nullptr : App::Get().templates.Instantiate(layout, node);
  auto* pointer = dispNaviTutorialObj ? dispNaviTutorialObj->Get<NavigationTutorialComponent>() : nullptr;
  // Where the page below hears touches, one turns this one by a tap on his sheet.
  PartOf<TouchField>(*BtnPage->node).catchesTouch = !pointer || pointer->useRaycast;
  // No action: here a tap on the pointer's own button does nothing, and pages turn by BtnPage and
  // BtnSkip.
  if (pointer) pointer->Activate({});
}

void NavigationModal::Say(MarkedText message) {
  const auto player = GameManager::Instance()->userInfo->UserStatus();
  message.PutIn("$username$", player ? player->s_name : "");
  // Before Activate, so that a message that ends at once isn't marked unread again.
  SetRead(false);
  naviCharaMsg->Activate(std::move(message), signSeconds, [this] { SetRead(true); });
}

void NavigationModal::SetRead(bool next) {
  isRead = next;
  cursor->SetActive(next);
  if (next) PartOf<Animator>(*cursor).Play("Wait");
}

}  // namespace Zeph
