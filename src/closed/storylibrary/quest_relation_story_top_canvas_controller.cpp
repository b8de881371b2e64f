/*
 * Shows one relation story at a time and lets the player move through the list by drag, by arrows
 * or from a dialog of titles. All these ways end in Show, the only place that sets currentIndex
 * and redraws the page, so the index stays within dataList once there are stories. OnSelect then
 * opens the details of the story at that index, or explains that partners are missing.
 * StoryListDialog knows nothing of the page: it hands back a position through a callback.
 */
#include "closed/storylibrary/quest_relation_story_top_canvas_controller.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "closed/storylibrary/explain_modal_controller.h"
#include "closed/storylibrary/quest_relation_story_detail_canvas_controller.h"
#include "core/config/tutorial.h"
#include "core/util_string.h"
#include "data/partners/member.h"
#include "engine/scene/node.h"
#include "engine/scene/part_of.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "engine/widgets/image.h"
#include "engine/widgets/label.h"
#include "ui/dialogs/common_dialog.h"
#include "ui/dialogs/dialog_manager.h"
#include "ui/input/ui_click_extension.h"
#include "ui/lists/row_picture.h"
#include "ui/lists/scroll_list_controller.h"

namespace Zeph::Quest::Relation {
namespace {

const Kind<TopCanvasController> kind("RelationTopCanvasController");
const Kind<StoryListDialog> listKind("StoryListDialog");

constexpr float turnWay = 40;        // how far a finger moves to bring another story
constexpr double turnSeconds = 0.5;  // until a drag may bring one more
constexpr Color unmet{0.5f, 0.5f, 0.5f, 1};

/// A row in the list of all stories.
struct StoryListDialogProduct {
  int dataIndex;
  std::string title;
};

// Fills one place for a partner; the place must contain "image", "notHave" and "memberName".
void ShowMember(Node& place, const RelationData::RelationMember& member) {
  auto& picture = PartOf<Node>(place, "image");
  PartOf<RowPicture>(picture).Show(Model::Member::GetImageData(member.member_id).imgPath,
                                   Model::MemberImage::GetLargePath());
  // White has to be set as well, since the same places are reused for each story and may still
  // carry the grey of an unmet partner.
  PartOf<Image>(picture).SetColor(member.hadMember ? White : unmet);
  PartOf<Node>(place, "notHave").SetActive(!member.hadMember);
  const std::string name = member.rarity_str + "\n" + member.chara_name;
  PartOf<Label>(place, "memberName").SetText(member.hadMember ? name : "<color=#910000ff>" + name + "</color>");
}

}  // namespace

void TopCanvasController::Wire(Wires& w) {
  w(relation, "relation")(txtEmpty, "txtEmpty")(members, "members");
  w(title, "title")(ipTitle, "ipTitle")(summary, "summary")(pageText, "pageText")(complete, "complete");
  w(btnSelect, "btnSelect")(btnPagenation, "btnPagenation");
  w(btnPrev, "btnPrev")(btnNext, "btnNext")(arrowPrev, "arrowPrev")(arrowNext, "arrowNext");
}

void TopCanvasController::OnStart() {
  dataList = DataAccess::GetRelationStory();
  relation->SetActive(!dataList.empty());
  txtEmpty->SetActive(dataList.empty());
  // Leaving before the taps are bound means OnSelect is never reached with an empty list, which it
  // would index without a check. Drags don't depend on this binding, so Show checks for itself.
  if (dataList.empty()) return;
  OnTap(*btnSelect, *this, [this] { OnSelect(); });
  OnTap(*btnPagenation, *this, [this] { StoryListDialog::Open(dataList, [this](int index) { Show(index); }); });
  // The outer buttons jump to the ends, while the arrows below pass a neighbour's index and leave
  // it to Show to clamp it.
  OnEveryTap(*btnPrev, *this, [this] { Show(0); });
  OnEveryTap(*btnNext, *this, [this] { Show(static_cast<int>(dataList.size()) - 1); });
  OnEveryTap(*arrowPrev, *this, [this] { Show(currentIndex - 1); });
  OnEveryTap(*arrowNext, *this, [this] { Show(currentIndex + 1); });
  Show(0);
  ExplainModalController::CreateModalController(GameConfig::Explain::SUB_TUTORIAL_CURRENTSTORY_TOP, node, {});
}

// ---------------------------------------------------------------- from one to the next

void TopCanvasController::OnDrag(const PointerEvent& event) {
  const float way = event.position.x - event.pressPosition.x;
  // The finger must move more than 40 to either side: 40 does nothing, while -41 brings the next
  // story and 41 the previous one. A drag begun too early isn't lost; it can still turn the page
  // once the half second is over.
  if (!isDrag || std::abs(way) <= turnWay || GameTime() < turnedAt + turnSeconds) return;
  // Ends this drag's effect though the finger is still down, so one drag brings at most one story;
  // OnBeginDrag sets the flag again.
  isDrag = false;
  turnedAt = GameTime();
  Show(currentIndex + (way < 0 ? 1 : -1));
}

void TopCanvasController::Show(int index) {
  if (dataList.empty()) return;
  const int last = static_cast<int>(dataList.size()) - 1;
  // With 5 stories, index -1 becomes 0 and index 5 becomes 4. Since last would be -1 without
  // stories, the check for an empty list has to come first.
  currentIndex = std::clamp(index, 0, last);
  const RelationData& shown = dataList[currentIndex];
  // The index counts from 0 but the text from 1, so the first of 5 stories reads "1/5".
  pageText->SetText(UtilString::Format("{0}/{1}", currentIndex + 1, last + 1));
  title->SetText(shown.title);
  ipTitle->SetText(shown.ip_title);
  summary->SetText(shown.summary);
  complete->SetActive(shown.isComplete);
  // Only the look changes here; a tap still reaches OnSelect, which tells the player why the story
  // is closed.
  btnSelect->SetStyle(shown.HasAllMembers() ? "primary" : "primary-locked");
  for (const auto& before : {btnPrev, arrowPrev}) before->node->SetActive(currentIndex > 0);
  for (const auto& after : {btnNext, arrowNext}) after->node->SetActive(currentIndex < last);
  // Runs over the places, not the partners: with 3 partners in 4 places the last place is hidden,
  // and partners beyond the number of places aren't shown.
  for (size_t i = 0; i < members.size(); ++i) {
    const bool isThere = i < shown.members.size();
    members[i]->SetActive(isThere);
    if (isThere) ShowMember(*members[i], shown.members[i]);
  }
}

void TopCanvasController::OnSelect() {
  const RelationData& chosen = dataList[currentIndex];
  if (chosen.HasAllMembers()) return GoTo<DetailCanvasController>(chosen);
  CommonDialog::Closed(
      "", "未取得のパートナーがいます\n必要なパートナーを取得することで\n交流ストーリーが解放されます");
}

// ---------------------------------------------------------------- all of them

void StoryListDialog::Wire(Wires& w) {
  BaseDialogContent::Wire(w);
  w(scroller, "scroller")(btnClose, "btnClose");
}

void StoryListDialog::Awake() {
  BaseDialogContent::Awake();
  OnTap(*btnClose, *this, [] { DialogManager::Instance()->Dismiss(); });
}

// The rows hold copies of the titles, so stories is needed only during this call, whereas chosen
// is moved into the tap handler to outlive it.
void StoryListDialog::Open(const std::vector<RelationData>& stories, std::function<void(int)> chosen) {
  DialogManager* dialogs = DialogManager::Instance();
  const auto dialog = dialogs->CreateCustomDialog<StoryListDialog>("library/StoryListDialog");
  if (!dialog) return;
  std::vector<StoryListDialogProduct> rows;
  // The size before the push is the row's own position, so the first row gets 0. The caller gets
  // this number back, so two stories with the same title stay distinct.
  for (const RelationData& story : stories) rows.push_back({static_cast<int>(rows.size()), story.title});
  dialog->scroller
      ->SetDataList(rows, [](ListRow& row, const auto& story) { row.Part<Button>().SetText(story.title); })
      .OnTap(*dialog, [dialog, chosen = std::move(chosen)](const auto& story) {
        // A tap is dropped while the dialog doesn't accept any.
        if (!dialog->CanTap) return;
        DialogManager::Instance()->Dismiss();
        chosen(story.dataIndex);
      });
  dialogs->Show(dialog);
}

}  // namespace Zeph::Quest::Relation
