#pragma once

#include <nlohmann/json_fwd.hpp>
#include <vector>

#include "data/records/rows.h"

namespace Zeph {

struct m_Quest_Main;
struct m_Quest_Stage;

/// The rules of the quest that a stage belongs to: an episode of a main story, or one of a partner's own.
class ModelQuest {
 public:
  /// With less likeability than this a main story ends badly.
  static constexpr int BAD_LIKEABILITY = 30;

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
  int PlayedStage() const;
  int Ending() const;
  void ClearMain() const;
  void CompleteMain() const;
  void ClearMember(int userMemberId) const;

  Row<m_Quest_Stage> stage;
  Row<m_Quest_Main> mQuestMain;  // none for a partner's own story
};

}  // namespace Zeph
