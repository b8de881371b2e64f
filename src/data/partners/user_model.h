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

/// The player's cards as the screens see them. Empty until the player's data have come.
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

  /// None when the player hasn't got the card.
  Card GetUserMember(uint64_t userMemberId);
  Card GetUserMember(const User_Member& userMember);
  /// For a card that the player hasn't got it makes an object that isn't kept.
  Card GetOrCreateUserMember(const User_Member& userMember);

  /// Adds a card that the player has just got. Throws when he has it already.
  void AddUserMember(const User_Member& userMember);
  /// Takes over a card's new values, also into the player's tables.
  void RefreshUserMember(const User_Member& userMember);

  /// Whether the player has met the partner on a route.
  bool IsMet(int memberId, NovelType novelType) const;
  /// Fills `newStoryUserMember` with the cards that have an episode to read, the most read first, and sets their
  /// isNewStory.
  void SetNewStory();
  bool HasNewStory() const;

  /// Makes sure that the still of a partner's route is in the player's list. A route without a still is an error.
  void GetStillList(const UserMemberCustom& userMember, StillUrlType stillType, const Action& successCallback,
                    const Action& errorCallback);
  void GetStillList(int memberId, NovelType novelType, StillUrlType stillType, const Action& successCallback,
                    const Action& errorCallback);
  /// Asks for a list again. When that fails the player can retry; the callback runs once it has worked.
  static void GetStillList(StillUrlType stillType, const Action& callback);
};

}  // namespace Model
}  // namespace Zeph
