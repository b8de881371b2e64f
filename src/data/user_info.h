#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "data/records/rows.h"

namespace Zeph {

struct User_Status;

/// Facts that follow from the player's tables.
class UserInfo {
 public:
  /// The token by which a server knows the player.
  std::string authToken;

  /// None while there is no player.
  Row<User_Status> UserStatus() const;
  /// True until the tutorial is finished, and while there is no player.
  bool IsTutorial() const;

  /// The partners in the deck in use, in its order: the ids of the player's cards, or with the flag their
  /// member_id.
  std::vector<uint64_t> GetActiveUserDeck(bool memberIdFlag) const;
  std::vector<uint64_t> GetFavoriteUserDeck(bool memberIdFlag) const;
};

}  // namespace Zeph
