#pragma once

#include "storylibrary/memory_list.h"

namespace Zeph::Quest::Memory {

/// The episodes of a chapter, or of one of its endings.
class TaleCanvasController : public MemoryList {
 public:
  static constexpr const char* PAGE = "QuestMainStoryTale";
  /// Without a stage category it lists the episodes of all endings.
  using Args = BranchData;

 protected:
  void OnStart() override;

 private:
  void Replay(const TaleData& tale);
};

}  // namespace Zeph::Quest::Memory
