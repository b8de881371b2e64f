#pragma once

#include <nlohmann/json_fwd.hpp>
#include <optional>
#include <vector>

#include "data/records/rows.h"
#include "localserver/model_quest_main.h"

namespace Zeph {

struct m_Quest_Stage;

/// A reading of a stage, from its beginning to what it brings.
class ModelQuest {
 public:
  /// Throws when the quest isn't in the master tables.
  explicit ModelQuest(int stageId);

  /// Which of a quest's stages is played: with several it is an ending, and the player's way decides which.
  int CheckStageCategory(const Rows<m_Quest_Stage>& stages) const;

  /// What a reading begins with: earlier choices and where they lead. The partner counts in his own stories only.
  nlohmann::json ExecuteStart(int userMemberId) const;
  /// The same for a story that is read again: of several endings the one that is asked for.
  nlohmann::json ExecuteHistory(int userMemberId) const;
  /// Records the choices, and goes on with the story.
  void ExecuteEnd(int userMemberId, const std::vector<int>& selection) const;

 private:
  /// The stage that is played.
  Row<m_Quest_Stage> GetQuestStageMaster() const;

  Row<m_Quest_Stage> stage;
  std::optional<ModelQuestMain> modelQuestMain;  // none for a partner's own story
};

}  // namespace Zeph
