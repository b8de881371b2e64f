#pragma once

#include <vector>

#include "partner/story_groups.h"
#include "ui/system/base_content_page.h"

namespace Zeph {

class ListPager;
class ScrollListController;
class SmallFigure;

namespace Partner {

/// The bundles of one partner's stories. Opened with his Quest::MainMemberId.
class PartnerStoryListCanvasController : public BaseContentPage {
 public:
  static constexpr const char* PAGE = "PartnerStoryList";
  using Args = Quest::MainMemberId;

  static constexpr int MAX_VIEW_NUM = 10;

  Ref<ScrollListController> partnerStoryList;
  Ref<ListPager> pager;
  Ref<SmallFigure> figure;

  void Wire(Wires& w) override;

 protected:
  void OnStart() override;

 private:
  void ShowPage();
  void OnClick(const PartnerStoryListData& group);
  void StartNovelHistory(int stageId);

  Quest::MainMemberId mainMemberId{1};
  std::vector<PartnerStoryListData> storyDataList;
};

}  // namespace Partner
}  // namespace Zeph
