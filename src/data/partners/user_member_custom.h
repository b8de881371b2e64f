#pragma once

#include "core/config/member.h"
#include "data/records/rows.h"
#include "data/tables/user.h"

namespace Zeph {

struct m_Member;
struct m_Quest;
struct m_Quest_Member;
struct m_Quest_Stage;

/// One of the player's cards as the screens see it: its own values, and what they mean on the route that it is
/// reading. The values are those of the last Refresh.
class UserMemberCustom : public User_Member {
 public:
  /// Belongs to no card yet. Set member_id and novel_status, then call Refresh.
  UserMemberCustom() = default;
  explicit UserMemberCustom(const User_Member& card);

  // The card, and its awakened and its first form. None for a card that isn't in the tables.
  Row<m_Member> master, awakeningMaster, baseMaster;

  GameConfig::Member::SubAttribute subAttribute{};
  GameConfig::Member::NovelType novelType{};
  /// The route's episodes, with their stages and quests.
  Rows<m_Quest_Member> mQuestMembers;
  Rows<m_Quest_Stage> mstStages;
  Rows<m_Quest> mstQuests;

  /// The route has been read to its end.
  bool isStoryRead = false;
  int level = 0;
  int currentMaxLevel = 0;
  /// How far the player has ever read this route; none before he has met the card on it.
  Row<User_Album> userAlbum;
  int storyReadCount = 0;
  int storyReleasedCount = 0;
  int storyClearCount = 0;
  /// The next episode has never been read. UserModel::SetNewStory finds out.
  bool isNewStory = false;
  /// The player's own card; none when he hasn't got it.
  Row<User_Member> userMember;

  bool IsAwakening() const { return subAttribute == GameConfig::Member::SubAttribute::A; }
  bool IsAnotherStoryReleased() const;
  /// Whether there is anything to read on a route, now or later.
  bool HasStories(GameConfig::Member::NovelType route) const;
  /// Whether two routes follow the awakening. A season's card awakens without any.
  bool HasRoads() const;
  int ReadableStoryCount() const { return storyReleasedCount - storyReadCount; }

  void Refresh();
  /// First copies its own values into the player's card, then refreshes.
  void RefreshAll();

 private:
  void FindMasters();
  void FindStories();
  int CountUpTo(const Row<m_Quest_Member>& episode) const;
};

}  // namespace Zeph
