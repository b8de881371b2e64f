#pragma once

#include <vector>

#include "core/engine.h"

namespace Zeph {

/// Gives partners to the player and takes them away, for who tries the game out.
class ControllerUserMember {
 public:
  void AddUserMember(int memberId, const Action& callBack = {}) const { AddUserMembers({memberId}, callBack); }
  void AddUserMembers(const std::vector<int>& memberIds, const Action& callBack = {}) const;
  /// What was chosen in the stories goes with them. The lists in memory stay.
  void DeleteAllUserMembers() const;
};

}  // namespace Zeph
