/*
 * Declares a dialog that is opened through its static Open and pages through its own list of
 * partners.
 */
#pragma once

#include <vector>

#include "closed/storylibrary/story_cast_data.h"
#include "ui/dialogs/base_dialog_content.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace Zeph {

class ListPager;
class ScrollListController;

namespace Quest {

struct LibraryEventListData;

/// An event's name, its dates and its partners.
class EventStoryDetailModalController : public BaseDialogContent {
 public:
  static constexpr int MAX_CAST_PAGE = 15;

  Ref<Label> txtPeriod, txtEventName;
  Ref<ScrollListController> scrollerEx;
  Ref<ListPager> pager;
  Ref<Button> btnClose;

  static void Open(const LibraryEventListData& event);

  void Wire(Wires& w) override;

 protected:
  void Awake() override;

 private:
  void ShowCast();

  // Open fills it with the open partners. The pager is given its size once, so a later change
  // needs a new Initialize.
  std::vector<StoryCastData> castList;
};

}  // namespace Quest
}  // namespace Zeph
