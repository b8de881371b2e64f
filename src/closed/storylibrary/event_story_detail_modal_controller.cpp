/*
 * Shows an event's title, its period and its partners, one page of them at a time. Open is the way
 * in: it creates the dialog, fills the labels and castList, sets up the pager and draws the first
 * page before the dialog is shown. After that the pager's turned signal runs ShowCast again over
 * the same list.
 */
#include "closed/storylibrary/event_story_detail_modal_controller.h"

#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "engine/widgets/label.h"
#include "storylibrary/event_stories.h"
#include "ui/dialogs/dialog_manager.h"
#include "ui/input/ui_click_extension.h"
#include "ui/lists/list_pager.h"
#include "ui/lists/scroll_list_controller.h"

namespace Zeph::Quest {
namespace {

const Kind<EventStoryDetailModalController> kind("EventStoryDetailModalController");

void Draw(ListRow& row, const StoryCastData& partner) { row.Part<StoryCastDataView>().SetData(partner); }

}  // namespace

void EventStoryDetailModalController::Wire(Wires& w) {
  BaseDialogContent::Wire(w);
  w(txtPeriod, "txtPeriod")(txtEventName, "txtEventName")(scrollerEx, "scrollerEx")(pager, "pager");
  w(btnClose, "btnClose");
}

void EventStoryDetailModalController::Awake() {
  BaseDialogContent::Awake();
  OnTap(*btnClose, *this, [] { DialogManager::Instance()->DismissAll(); });
  pager->turned.Subscribe(*this, [this] { ShowCast(); });
}

void EventStoryDetailModalController::Open(const LibraryEventListData& event) {
  DialogManager* dialogs = DialogManager::Instance();
  const auto dialog =
      dialogs->CreateCustomDialog<EventStoryDetailModalController>("library/EventStoryDetailDialog");
  if (!dialog) return;
  dialog->txtPeriod->SetText(event.Period());
  dialog->txtEventName->SetText(event.eventTitle);
  for (const int member : event.memberIdList) {
    // Partners who are not open are left out before the pager counts, so they leave no gaps in the
    // pages.
    if (const StoryCastData partner(member); partner.is_open) dialog->castList.push_back(partner);
  }
  // The pager must know the size before ShowCast cuts the list by it. With 15 to a page, 16 open
  // partners need a second page.
  dialog->pager->Initialize(dialog->castList.size(), MAX_CAST_PAGE);
  dialog->ShowCast();
  dialogs->Show(dialog);
}

void EventStoryDetailModalController::ShowCast() { scrollerEx->SetDataList(pager->Cut(castList), Draw); }

}  // namespace Zeph::Quest
