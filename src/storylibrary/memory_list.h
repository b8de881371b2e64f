#pragma once

#include <string>
#include <vector>

#include "quest/data_access.h"
#include "scenario/novel_share_data_args.h"
#include "ui/system/base_content_page.h"

namespace Zeph {
class ListRow;
class RecordList;
}  // namespace Zeph

namespace Zeph::Quest {

/// One of the endings of a chapter.
struct BranchData {
  ChapterData chapter;
  /// 11 the bad one, 12 the normal one, 13 the happy one.
  int stageCategory = 0;
  std::string branchName{};
};

/// The lists from which prologues and main stories are read again. Each is opened with what it shows, and gives the
/// page behind it what that one shows: so does a story that was read from it.
class MemoryList : public BaseContentPage {
 public:
  Ref<RecordList> scroller;

  void Wire(Wires& w) override;
};

void DrawTale(ListRow& row, const TaleData& tale);

/// Those of this work, as episodes.
std::vector<TaleData> Prologues();
/// To read one again. The server has nothing to say about it.
Novel::NovelShareData PrologueAgain(const TaleData& tale, const std::string& wayBack);

}  // namespace Zeph::Quest
