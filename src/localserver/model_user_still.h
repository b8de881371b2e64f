#pragma once

#include "data/tables/user.h"
#include "localserver/dao_base.h"

namespace Zeph {

/// The pictures in the player's album: those of the main stories, or those of the partners' own.
template <Record T>
class ModelUserStill : public DAOTable<T> {
 public:
  ModelUserStill();

  /// Adds a still, unless the player has it already.
  void Insert(int stillId) const;
  /// Adds the stills that a stage gives to every reader. Those of the tutorial all come at its end.
  void InsertOfStage(int stageId) const;
  /// Adds those of the tutorial; they are a main story's.
  void TutorialStillSave() const;
};

using ModelUserStillStory = ModelUserStill<User_Still_Story>;
using ModelUserStillMember = ModelUserStill<User_Still_Member>;

}  // namespace Zeph
