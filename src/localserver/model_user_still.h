#pragma once

#include "data/tables/user.h"
#include "localserver/dao_base.h"

namespace Zeph {

/// Whose pictures those of the tutorial are, as m_still says it.
inline constexpr int TUTORIAL_STILLS = 99;

/// The pictures in the player's album: those of the main stories, or those of the partners' own.
template <Record T>
class ModelUserStill : public DAOTable<T> {
 public:
  ModelUserStill();

  /// Unless the player has it already.
  void Insert(int stillId) const;
  /// Those that a stage gives to everybody who reads it. The tutorial's come at its end, all at once.
  void InsertOfStage(int stageId) const;
};

using ModelUserStillStory = ModelUserStill<User_Still_Story>;
using ModelUserStillMember = ModelUserStill<User_Still_Member>;

}  // namespace Zeph
