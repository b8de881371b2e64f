#pragma once

#include "storylibrary/memory_list.h"

namespace Zeph::Quest::Memory {

/// What comes before all routes: the first evening, and the prologues.
class IntroCanvasController : public MemoryList {
 public:
  static constexpr const char* PAGE = "QuestTutorialTale";

 protected:
  void OnStart() override;
};

}  // namespace Zeph::Quest::Memory
