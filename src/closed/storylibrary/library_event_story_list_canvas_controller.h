#pragma once

#include "closed/storylibrary/library_event_list_canvas_controller.h"

namespace Zeph::Quest {

/// The stories of one event, and why some of them wait.
class LibraryEventStoryListCanvasController : public LibraryEventManager {
 public:
  static constexpr const char* PAGE = "LibraryEventStoryList";

  struct Args {
    int eventId = 0;
    /// Where the player was in the list of events.
    LibraryEventListCanvasController::Args eventListArgs{};
  };

  Ref<ScrollListController> scrollEx;
  Ref<Node> txtEmpty;

  void Wire(Wires& w) override;

 protected:
  void OnStart() override;

 private:
  void ShowStories(const std::vector<EventStoryData>& stories);
};

}  // namespace Zeph::Quest
