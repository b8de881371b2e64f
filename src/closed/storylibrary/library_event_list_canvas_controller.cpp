/*
 * Shows events page by page and leads from each to its story, its list of stories or its details.
 * ShowPage looks at the pager's present page and first asks about single stories whose state is
 * unknown; ShowEvents then draws. Answers are stored in eventDataList, so a page already known is
 * drawn without asking again. Place packs the page number and scroll position for the page that
 * follows, and OnStart restores them from the arguments.
 */
#include "closed/storylibrary/library_event_list_canvas_controller.h"

#include "closed/storylibrary/event_story_detail_modal_controller.h"
#include "closed/storylibrary/library_event_story_list_canvas_controller.h"
#include "core/util_string.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "engine/widgets/label.h"
#include "ui/lists/list_pager.h"
#include "ui/lists/row_picture.h"
#include "ui/lists/scroll_list_controller.h"

namespace Zeph::Quest {
namespace {

const Kind<LibraryEventListCanvasController> kind("LibraryEventListCanvasController");

constexpr const char* EVENT_LIST_BANNER = "image/book_room/{0}.png";

void Draw(ListRow& row, const LibraryEventListData& event) {
  row.Part<Label>("eventTitle").SetText(event.eventTitle);
  row.Part<RowPicture>("banner").Show(UtilString::Format(EVENT_LIST_BANNER, event.imgOnPath));
  row.Part<Label>("txtPeriod").SetText(event.Period());
  // Shown only when the single story is known and cannot be read yet; an event without story data
  // has no such mark.
  row.Part<Node>("rockObj").SetActive(event.eventStoryData && !event.eventStoryData->IsReadable());
}

}  // namespace

void LibraryEventListCanvasController::Wire(Wires& w) {
  w(eventList, "eventList")(pager, "pager")(alertMessageObj, "alertMessageObj");
}

void LibraryEventListCanvasController::OnStart() {
  onPrevClick = [this] { StartPrevSceneBySelect("Library"); };
  const auto from = GetArgs<Args>();
  eventDataList = LibraryEventListData::GetList();
  alertMessageObj->SetActive(eventDataList.empty());
  // Must come before ShowPage, which cuts the list by the pager's present page. The first page
  // opens at the scroll position that was brought along, while a page turned to later starts at 0.
  pager->Initialize(eventDataList.size(), MAX_VIEW_NUM, from.pageNum);
  pager->turned.Subscribe(*this, [this] { ShowPage(0); });
  ShowPage(from.scrollValue);
}

void LibraryEventListCanvasController::ShowPage(float scrollValue) {
  std::vector<int> unknown;
  for (const LibraryEventListData& event : pager->Cut(eventDataList)) {
    // Events with several stories are not asked about here; the page that lists their stories does
    // it.
    if (event.hasOneStory && !event.eventStoryData) unknown.push_back(event.id);
  }
  if (unknown.empty()) return ShowEvents(scrollValue);
  GetUserEventNovel(unknown, [this, unknown, scrollValue](const Rows<UserEventNovel>& read) {
    // The answer goes into the list itself, by event id, and not into the cut page. Events that
    // were not asked about stay as they are, so they are still asked about when their page comes
    // up.
    for (LibraryEventListData& event : eventDataList) {
      const bool isAsked = std::ranges::find(unknown, event.id) != unknown.end();
      if (isAsked) event.SetNovelCondition(read);
    }
    ShowEvents(scrollValue);
  });
}

void LibraryEventListCanvasController::ShowEvents(float scrollValue) {
  eventList->SetDataList(pager->Cut(eventDataList), Draw)
      .OnTap("btnBanner", *this, [this](const auto& event) { OnClick(event); })
      .OnTap("btnDetail", *this, [](const auto& event) { EventStoryDetailModalController::Open(event); });
  // Follows SetDataList, so that the scroll position applies to the new rows.
  eventList->scroller->ReloadData(scrollValue);
}

void LibraryEventListCanvasController::OnClick(const LibraryEventListData& event) {
  // A single story is handled on this page according to its state. Without story data the player
  // goes to the event's list of stories, which gets this page's place for the way back.
  if (event.eventStoryData) return SetModalByAlert(*event.eventStoryData, Place());
  GoTo<LibraryEventStoryListCanvasController>({.eventId = event.id, .eventListArgs = Place()});
}

LibraryEventListCanvasController::Args LibraryEventListCanvasController::Place() const {
  return {pager->CurrentPage(), eventList->scroller->Factor()};
}

}  // namespace Zeph::Quest
