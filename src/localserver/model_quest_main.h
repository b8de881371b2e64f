#pragma once

#include "data/records/rows.h"
#include "localserver/model_user_quest_main.h"

namespace Zeph {

struct m_Quest_Main;

/// The rules of an episode of a main story.
class ModelQuestMain {
 public:
  /// Throws when the quest isn't in the master tables.
  explicit ModelQuestMain(int quest);

  /// The ending to which the player's way leads, as a GameConfig::Quest::StageCategory.
  int CheckStageCategory() const;
  /// The episode was read to its end: the story goes on, or is complete.
  void Cleared() const;

 private:
  void Complete() const;

  const int questId;
  const Row<m_Quest_Main> masterData;
  const ModelUserQuestMain modelUserQuestMain;
};

}  // namespace Zeph
