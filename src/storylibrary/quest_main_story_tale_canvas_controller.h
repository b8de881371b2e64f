#pragma once

#include <optional>

#include "storylibrary/memory_list.h"
#include "storylibrary/still_records.h"

namespace Zeph::Quest::Memory {

/// The episodes of a chapter, or of one of its endings.
class TaleCanvasController : public MemoryList {
 public:
  static constexpr const char* PAGE = "QuestMainStoryTale";
  struct Args {
    /// Without a stage category all endings are listed.
    BranchData data;
    /// Whoever comes from a still goes back to it with these.
    std::optional<Partner::StillDetailSceneArgs> return_data{};
  };

 protected:
  void OnStart() override;

 private:
  void Replay(const TaleData& tale);
};

}  // namespace Zeph::Quest::Memory
