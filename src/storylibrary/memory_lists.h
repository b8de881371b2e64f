#pragma once

#include <string>
#include <vector>

#include "quest/data_access.h"
#include "ui/system/base_content_page.h"

namespace Zeph {
class RecordList;
}

/// The lists from which prologues and main stories are read again. Each is opened with what it shows, and gives the
/// page behind it what that one shows: so does a story that was read from it.
namespace Zeph::Quest {

/// One of the endings of a chapter.
struct BranchData {
  ChapterData chapter;
  /// 11 the bad one, 12 the normal one, 13 the happy one.
  int stageCategory = 0;
  std::string branchName{};
};

class MemoryList : public BaseContentPage {
 public:
  Ref<RecordList> scroller;

  void Wire(Wires& w) override;
};

/// Reads the only prologue, or lets the player choose one. Nothing leads here yet.
class PrologueTopController : public BaseContentPage {
 public:
  static constexpr const char* PAGE = "QuestPrologueTop";

 protected:
  void OnStart() override;
};

namespace Memory {

/// What comes before all routes: the first evening, and the prologues.
class IntroCanvasController : public MemoryList {
 public:
  static constexpr const char* PAGE = "QuestTutorialTale";

 protected:
  void OnStart() override;
};

/// The chapters of a partner's main story.
class ChapterCanvasController : public MemoryList {
 public:
  static constexpr const char* PAGE = "QuestMainStoryChapter";
  /// Of which only the partner counts.
  using Args = ChapterData;

 protected:
  void OnStart() override;
};

/// The episodes of a chapter, or of one of its endings.
class TaleCanvasController : public MemoryList {
 public:
  static constexpr const char* PAGE = "QuestMainStoryTale";
  /// A chapter without an ending shows them all.
  using Args = BranchData;

 protected:
  void OnStart() override;

 private:
  void Replay(const TaleData& tale);
};

}  // namespace Memory

/// The endings of a chapter that the player has reached.
class QuestMainStoryBranchController : public MemoryList {
 public:
  static constexpr const char* PAGE = "QuestMainStoryBranch";
  using Args = ChapterData;

  static std::vector<BranchData> BranchesOf(const ChapterData& chapter);
  /// Empty for an ending without a title.
  static std::string GetBranchName(MainMemberId partner, int stageCategory);

 protected:
  void OnStart() override;
};

}  // namespace Zeph::Quest
