#pragma once

#include <string>
#include <vector>

#include "data/records/rows.h"
#include "quest/data_access.h"

namespace Zeph {
struct User_Member;
}

namespace Zeph::Partner {

/// A bundle of a partner's stories: those of his days, or of a season. Each belongs to a card of its own.
struct PartnerStoryListData {
  /// The card before it awakens.
  Quest::MemberId memberId{};
  /// The player's card, awakened or not; none when he hasn't it.
  Row<User_Member> userMember;
  /// A sprite.
  std::string imgPath;
  /// What happened before a season's stories; 0 for those of his days.
  int prologueStageId = 0;

  bool IsSeasonal() const { return prologueStageId != 0; }
};

/// In the order of their cards.
std::vector<PartnerStoryListData> GetStoryGroups(Quest::MainMemberId partner);

/// Whose card it is: a digit of its id tells.
Quest::MainMemberId ToMainMemberId(int memberId);

}  // namespace Zeph::Partner
