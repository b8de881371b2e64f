#pragma once

#include <vector>

#include "core/engine.h"

namespace Zeph {

/// Gives partners to the player and takes them away, for developers.
class ControllerUserMember {
 public:
  void AddUserMember(int memberId, const Action& callBack = {}) const { AddUserMembers({memberId}, callBack); }
  void AddUserMembers(const std::vector<int>& memberIds, const Action& callBack = {}) const;
  /// Also deletes what was chosen in the partners' stories. The lists in memory stay.
  void DeleteAllUserMembers() const;
};

}  // namespace Zeph
