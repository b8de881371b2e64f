#pragma once

#include <string>
#include <vector>

#include "storylibrary/memory_list.h"

namespace Zeph::Quest {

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
