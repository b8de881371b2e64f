#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <vector>

#include "core/config/member.h"
#include "core/engine.h"
#include "data/stills/user_still_list_model.h"

namespace Zeph {

class UserMemberCustom;
struct User_Member;

namespace Model {

/// The player's cards as the screens see them. It is filled when the player's data have come; until then there are
/// none.
class UserModel {
 public:
  using Card = std::shared_ptr<UserMemberCustom>;
  using NovelType = GameConfig::Member::NovelType;
  using StillUrlType = UserStillListModel::StillUrlType;

  UserModel();
  ~UserModel();

  /// By user_member_id, which is also the order in which the player got them.
  std::map<uint64_t, Card> userMembers;
  /// Cards that have an episode to read; see SetNewStory.
  std::vector<Card> newStoryUserMember;

  void Initialize();

  /// None for a card that the player hasn't.
  Card GetUserMember(uint64_t userMemberId);
  Card GetUserMember(const User_Member& userMember);
  /// Makes one that isn't kept, then.
  Card GetOrCreateUserMember(const User_Member& userMember);

  /// A card that the player gets. Throws when he has it.
  void AddUserMember(const User_Member& userMember);
  /// Its new values, also for the player's tables.
  void RefreshUserMember(const User_Member& userMember);

  /// Whether the player has met the partner on a route.
  bool IsMet(int memberId, NovelType novelType) const;
  /// Looks for the cards with an episode to read, the most read first. isNewStory tells whether it would be the
  /// first time.
  void SetNewStory();
  bool HasNewStory() const;

  /// Makes sure that the player's list knows the still of a partner's route. Without such a still it is an error.
  void GetStillList(const UserMemberCustom& userMember, StillUrlType stillType, const Action& successCallback,
                    const Action& errorCallback);
  void GetStillList(int memberId, NovelType novelType, StillUrlType stillType, const Action& successCallback,
                    const Action& errorCallback);
  /// Asks for a list anew. When that fails the player may try again, and the callback waits for it.
  static void GetStillList(StillUrlType stillType, const Action& callback);
};

}  // namespace Model
}  // namespace Zeph
