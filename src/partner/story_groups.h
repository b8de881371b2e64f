#pragma once

#include <string>
#include <vector>

#include "data/records/rows.h"
#include "quest/data_access.h"

namespace Zeph {
struct User_Member;
}

namespace Zeph::Partner {

/// A group of a partner's stories: his everyday ones, or those of a season. Each group belongs to a card of its
/// own.
struct PartnerStoryListData {
  /// The card before it awakens.
  Quest::MemberId memberId{};
  /// The player's card, awakened or not; none when he hasn't it.
  Row<User_Member> userMember;
  /// The name of the group's sprite.
  std::string imgPath;
  bool isSeasonal = false;
  /// The prologue of a season's stories; 0 where there is none.
  int prologueStageId = 0;

  /// Everyday stories wait until the player has the card; those of a season are open to everybody.
  bool IsClosed() const { return !userMember && !isSeasonal; }
};

/// The groups of one partner, in the order of their cards.
std::vector<PartnerStoryListData> GetStoryGroups(Quest::MainMemberId partner);

/// The partner to whom a card belongs, read from a digit of its id.
Quest::MainMemberId ToMainMemberId(int memberId);

}  // namespace Zeph::Partner
