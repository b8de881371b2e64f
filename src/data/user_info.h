#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "data/records/rows.h"

namespace Zeph {

struct User_Status;

/// What is derived from the player's tables.
class UserInfo {
 public:
  /// By which a server knows the player.
  std::string authToken;

  /// None while there is no player.
  Row<User_Status> UserStatus() const;
  /// Until the tutorial is finished, or while there is no player.
  bool IsTutorial() const;

  /// Who stands in a deck, in its order: the player's own ids, or with the flag those of the partners.
  std::vector<uint64_t> GetActiveUserDeck(bool memberIdFlag) const;
  std::vector<uint64_t> GetFavoriteUserDeck(bool memberIdFlag) const;
};

}  // namespace Zeph
