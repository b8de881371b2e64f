#pragma once

#include <string>
#include <vector>

#include "data/tables/stories.h"
#include "devtools/novel_list_data.h"
#include "scenario/story_start.h"
#include "ui/system/base_content_page.h"

namespace Zeph {
class ScrollListController;
}

namespace Zeph::Novel {

class NovelListDebugInfo;
class RefineNovelList;

/// For developers: all stories of the game, eight a page. A tap plays one, and its end leads back here.
class NovelListCanvasController : public BaseContentPage {
 public:
  static constexpr const char* PAGE = "NovelList";

  static constexpr const char* NOVEL_LIST_SELECT_ID = "NovelListSelectID";
  static constexpr const char* NOVEL_LIST_INDEX = "NovelListIndex";
  static constexpr int ELEMENT_NUM = 8;

  /// Its rows, and what one sees of them.
  Ref<ScrollListController> novelContent;
  Ref<RefineNovelList> refineNovelList;
  Ref<NovelListDebugInfo> novelListDebugInfo;

  // How a story is played: only looked at, as a replay or, with neither, as a player reads it.
  bool isNovelList = true;
  bool isHistory = false;
  /// From a source of stories that nobody fills.
  bool isLocal = false;
  NovelListFilter filter;

  // From 0 on. They stay while the game runs.
  static inline int index = 0, indexMax = 0;
  /// Another page of the list is there.
  Signal<> pageShown;

  /// Finds the stories anew.
  void SetNovelList();
  /// The last page is followed by the first one.
  void ChangeIndex(int num);
  void OnPersonaDrawClick() { StartNextScene("PersonaDraw"); }

  void Wire(Wires& w) override;

 protected:
  void OnStart() override;

 private:
  void SuccessedCallBack(const std::any& answer);
  void ShowPage();

  // ---- the launch, in novel_list_launch.cpp

  void OnClick(const NovelListData& row);
  void CallApiTestNovelStart(int stageId, const Row<User_Member>& card);
  void AskForWay(const NovelShareData& story, const StoryStart::Ready& open);

  std::vector<NovelListData> novelListData;
  Rows<m_Novel_Jump> m_novel_jump;
  /// A story is on its way.
  bool clickFlag = false;
};

}  // namespace Zeph::Novel
