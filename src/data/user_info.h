#pragma once

namespace Zeph {

struct User_Status;

/// What is derived from the player's tables.
class UserInfo {
 public:
  const User_Status* UserStatus() const;
  /// Until the tutorial is finished, or while there is no player.
  bool IsTutorial() const;
};

}  // namespace Zeph
