/*
 * Lists the stories of one event as buttons whose style and text show each story's state, and
 * hands a tapped story to SetModalByAlert. OnStart finds the event by the id in its arguments and
 * asks what the player has read; the rows are drawn when that is known. The arguments also hold
 * the event list's place, which the back button returns to.
 */
#include "closed/storylibrary/library_event_story_list_canvas_controller.h"

#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "ui/lists/scroll_list_controller.h"

namespace Zeph::Quest {
namespace {

const Kind<LibraryEventStoryListCanvasController> kind("LibraryEventStoryListCanvasController");

void Draw(ListRow& row, const EventStoryData& story) {
  auto& button = row.Part<Button>();
  // The note is set each time, empty by default, so that a row drawn again for another story keeps
  // no old note.
  const auto show = [&](const char* style, const std::string& text, const char* note = "") {
    button.SetStyle(style);
    button.SetText(text);
    button.SetNote(note);
  };
  switch (story.alertMode) {
    case EventStoryData::ALERT_MODE::READ:
      return show("rich-row-read", story.title);
    case EventStoryData::ALERT_MODE::RELEASE_NOT_READ:
      return show("rich-row", story.title);
    case EventStoryData::ALERT_MODE::EVENT_NOT_READ:
      return show("rich-row-waiting", "イベントを進めると", "読めるようになります");
    case EventStoryData::ALERT_MODE::NOT_EVENT_NOT_READ:
      return show("rich-row-locked", story.strStoryOpenDate, "全プレイヤーに公開されます");
    case EventStoryData::ALERT_MODE::NONE:
      return;
  }
}

}  // namespace

void LibraryEventStoryListCanvasController::Wire(Wires& w) { w(scrollEx, "scrollEx")(txtEmpty, "txtEmpty"); }

void LibraryEventStoryListCanvasController::OnStart() {
  // Without arguments there is no event to show, so the player is sent back. If there is no
  // previous page either, the page goes on with default arguments.
  if (!FindArgs<Args>() && !GetPrevPageName().empty()) return StartPrevScene();
  const auto from = GetArgs<Args>();
  // Set before the search for the event, so the way back also works when none is found.
  onPrevClick = [this, back = from.eventListArgs] {
    StartPrevSceneBySelect(LibraryEventListCanvasController::PAGE, back);
  };
  const auto event = LibraryEventListData::Find(from.eventId);
  // An empty list brings up txtEmpty in place of rows.
  if (!event) return ShowStories({});
  // The event is copied into the callback, since the local one is gone if the answer comes later.
  GetUserEventNovel({event->id}, [this, event = *event](const auto& read) { ShowStories(event.StoriesFor(read)); });
}

void LibraryEventStoryListCanvasController::ShowStories(const std::vector<EventStoryData>& stories) {
  txtEmpty->SetActive(stories.empty());
  scrollEx->SetDataList(stories, Draw).OnTap(*this, [this](const EventStoryData& story) {
    // The page's own arguments go along, so that after reading the player returns to this same
    // event.
    SetModalByAlert(story, receivedArgs);
  });
}

}  // namespace Zeph::Quest
