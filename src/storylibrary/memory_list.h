#pragma once

#include <string>
#include <vector>

#include "quest/data_access.h"
#include "scenario/novel_share_data_args.h"
#include "ui/system/base_content_page.h"

namespace Zeph {
class ListRow;
class ScrollListController;
}  // namespace Zeph

namespace Zeph::Quest {

/// One of the endings of a chapter.
struct BranchData {
  ChapterData chapter;
  /// 11 the bad one, 12 the normal one, 13 the happy one.
  int stageCategory = 0;
  std::string branchName{};
};

/// The lists from which prologues and main stories are read again. Each is opened with the thing whose parts it
/// lists. The way back, also from a story, restores those arguments.
class MemoryList : public BaseContentPage {
 public:
  Ref<ScrollListController> scroller;

  void Wire(Wires& w) override;
};

/// Its place, and below it the name that its title card shows.
void DrawTale(ListRow& row, const TaleData& tale);

/// The game's prologues, as episodes.
std::vector<TaleData> Prologues();
/// The arguments for reading a prologue again. It needs no request to the server.
Novel::NovelShareData PrologueAgain(const TaleData& tale, const std::string& wayBack);

}  // namespace Zeph::Quest
