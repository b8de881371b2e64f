#pragma once

#include "storylibrary/memory_list.h"

namespace Zeph::Quest::Memory {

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

}  // namespace Zeph::Quest::Memory
