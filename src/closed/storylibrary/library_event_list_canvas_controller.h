#pragma once

#include "closed/storylibrary/library_event_manager.h"

namespace Zeph {

class ListPager;
class ScrollListController;

namespace Quest {

/// The events that have begun, the latest first.
class LibraryEventListCanvasController : public LibraryEventManager {
 public:
  static constexpr const char* PAGE = "LibraryEventList";
  static constexpr int MAX_VIEW_NUM = 20;

  struct Args {
    int pageNum = 0;
    float scrollValue = 0;  // from the page's start, 0, to its end, 1
  };

  Ref<ScrollListController> eventList;
  Ref<ListPager> pager;
  Ref<Node> alertMessageObj;

  void Wire(Wires& w) override;

 protected:
  void OnStart() override;

 private:
  /// Shows the events of a page of the list. For events with a single story it asks the server whether that was
  /// read.
  void ShowPage(float scrollValue);
  void ShowEvents(float scrollValue);
  void OnClick(const LibraryEventListData& event);
  /// The page's present place, for the page that follows.
  Args Place() const;

  std::vector<LibraryEventListData> eventDataList;
};

}  // namespace Quest
}  // namespace Zeph
