#pragma once

#include "data/records/rows.h"

namespace Zeph {

struct User_Member;

/// A partner's own story. It begins before the awakening, goes on by Law or by Chaos, and the other of the two
/// follows:
///
///   Normal  --last episode read-->  Law or Chaos  --last episode read-->  ReleaseLaw or ReleaseChaos
class ModelUserMemberNovel {
 public:
  explicit ModelUserMemberNovel(int userMemberId);

  const Row<User_Member>& GetUserData() const { return userData; }
  /// The episode was read to its end.
  void Cleared(int questId) const;

 private:
  void TranceMember() const;

  Row<User_Member> userData;  // as it was when this began; none when the player hasn't this partner
};

}  // namespace Zeph
