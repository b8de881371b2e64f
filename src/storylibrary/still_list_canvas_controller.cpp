/*
 * Runs the page that lists one category of stills. OnLoadComplete takes over the arguments and the
 * filter, and OnStart then finds the stills and hands them to SetUpStill, which refreshes the
 * count, the filter button and the slider together. A search goes the same way with the filter of
 * the dialog. A tap on a still opens the detail page and gives it what is needed to come back to
 * the same filter and page.
 */
#include "storylibrary/still_list_canvas_controller.h"

#include <algorithm>

#include "core/util_string.h"
#include "engine/scene/node.h"
#include "engine/scene/part_of.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "engine/widgets/label.h"
#include "partner/unit_list_filter_dialogs.h"
#include "storylibrary/still_detail_canvas_controller.h"
#include "storylibrary/still_filter_dialogs.h"
#include "storylibrary/still_group_slider.h"
#include "ui/dialogs/dialog_manager.h"
#include "ui/input/ui_click_extension.h"
#include "ui/lists/row_picture.h"

namespace Zeph::Partner {
namespace {

const Kind<StillListCanvasController> kind("StillListCanvasController");

constexpr const char* MESSAGE_STILL_COUNT = "{0} / {1}";

const char* NameOf(STILL_CATEGORY category) {
  switch (category) {
    case STILL_CATEGORY::PARTNER:
      return "パートナー";
    case STILL_CATEGORY::STORY:
      return "ストーリー";
    case STILL_CATEGORY::EVENT:
      return "イベント";
  }
  // Reached by a value outside the enum, such as the 0 of arguments that were never filled in.
  return "";
}

void DrawStill(Node& cell, const StillData& still) {
  PartOf<Node>(cell, "found").SetActive(still.isRelease);
  PartOf<Node>(cell, "closed").SetActive(!still.isRelease);
  // A still that hasn't been found asks for no picture.
  if (!still.isRelease) return;
  PartOf<RowPicture>(cell, "img").Show("image/still/" + std::to_string(still.mStill->still_id) + "/thumbnail.jpg");
}

}  // namespace

void StillListCanvasController::Wire(Wires& w) {
  w(btnFilter, "btnFilter")(txtStillCount, "txtStillCount")(txtTitle, "txtTitle")(slider, "slider");
  w(txtEmpty, "txtEmpty");
}

void StillListCanvasController::OnLoadComplete() {
  onPrevClick = [this] { StartPrevSceneBySelect("Gallery"); };
  sceneArgs = GetArgs<Args>();
  // Reset first, so that arguments without a filter show everything.
  filter.Set();
  if (sceneArgs.filter) filter = *sceneArgs.filter;
  txtTitle->SetText(NameOf(sceneArgs.category));
}

void StillListCanvasController::OnStart() {
  OnTap(*btnFilter, *this, [this] { OpenFilterModal(); });
  auto stills = FindStills(sceneArgs.category, filter);
  if (stills.empty()) {  // no still passes the kept filter any more
    filter.Set();
    // Can be empty even now, when the category has no stills that are out; the page then shows its
    // empty text.
    stills = FindStills(sceneArgs.category, filter);
  }
  // OpenFilterModal has no dialog for partners' stills, so their page shows no button for it.
  btnFilter->node->SetActive(sceneArgs.category != STILL_CATEGORY::PARTNER && !stills.empty());
  SetUpStill(std::move(stills), sceneArgs.page);
}

void StillListCanvasController::SetUpStill(std::vector<StillData> stills, int page) {
  ShowFilterButton(*btnFilter, filter);
  // Must come before the count, so that the debug flag raises the number too. The changed mark
  // also travels to the detail page with the still that is tapped.
  for (StillData& still : stills) still.isRelease = still.isRelease || sceneArgs.debugFlg;
  const auto found = std::ranges::count(stills, true, &StillData::isRelease);
  // 12 found of 40 reads "12 / 40". The size is read here because the list is moved away below.
  txtStillCount->SetText(UtilString::Format(MESSAGE_STILL_COUNT, found, stills.size()));
  txtEmpty->SetActive(stills.empty());
  slider->Initialize(std::move(stills), DrawStill, [this](const StillData& still) { OnClickList(still); }, page);
}

void StillListCanvasController::OnClickList(const StillData& still) {
  // The copy keeps category and debug flag as they came; filter and page are replaced by the
  // present ones, since the player may have searched or turned pages.
  StillListSceneArgs back = sceneArgs;
  back.filter = filter;
  back.page = slider->CurrentPage();
  GoTo<StillDetailCanvasController>({still, sceneArgs.category, back});
}

// ---------------------------------------------------------------- the filter

void StillListCanvasController::OpenFilterModal() {
  Ref<StillListFilterSettingDialog> dialog;
  if (sceneArgs.category == STILL_CATEGORY::EVENT) dialog = StillListEventFilterSettingDialog::Create(filter);
  if (sceneArgs.category == STILL_CATEGORY::STORY) dialog = StillListStoryFilterSettingDialog::Create(filter);
  // Empty for a category without a dialog, or when the layout is missing.
  if (!dialog) return;
  dialog->SetSearch([this, dialog] { Search(*dialog); });
  DialogManager::Instance()->Show(dialog);
}

/// A search that finds nothing changes nothing: the dialog goes back to what is shown.
void StillListCanvasController::Search(StillListFilterSettingDialog& dialog) {
  auto stills = FindStills(sceneArgs.category, dialog.Filter());
  if (!stills.empty()) {
    // Taken over before SetUpStill, which reads the member to draw the filter button. SetUpStill
    // gets no page here, so a new result begins at page 0.
    filter = dialog.Filter();
    SetUpStill(std::move(stills));
    return DialogManager::Instance()->Dismiss();
  }
  // Undoes the player's choices in the dialog, which stays open under the message.
  dialog.SetFilter(filter);
  OpenRefineAlertModal(StillListFilter::MESSAGE_REFINE_ALERT);
}

}  // namespace Zeph::Partner
