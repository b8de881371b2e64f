#pragma once

#include "storylibrary/memory_list.h"

namespace Zeph::Quest::Memory {

/// The chapters of a partner's main story.
class ChapterCanvasController : public MemoryList {
 public:
  static constexpr const char* PAGE = "QuestMainStoryChapter";
  /// Only the partner in it is used.
  using Args = ChapterData;

 protected:
  void OnStart() override;
};

}  // namespace Zeph::Quest::Memory
