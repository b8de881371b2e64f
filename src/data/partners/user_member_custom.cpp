/*
 * Adds to a copy of a card's row what the screens need to know about its forms, its route and its
 * episodes. Refresh goes in a fixed order: first the master rows, then the route from
 * novel_status, then the episodes, which are chosen by that route. RefreshAll first writes the
 * copy back to the player's table. Member ids go in tens: the first form ends in 0 and the
 * awakened one in 1.
 */
#include "data/partners/user_member_custom.h"

#include <algorithm>

#include "core/config/quest.h"
#include "data/master_data_pack.h"
#include "data/packs.h"
#include "data/partners/member.h"
#include "data/partners/novel_route.h"
#include "data/user_data_pack.h"

namespace Zeph {

using namespace GameConfig::Member;

namespace {

template <class T, class Test>
int Count(const Rows<T>& rows, Test passes) {
  return static_cast<int>(std::ranges::count_if(rows, passes));
}

}  // namespace

// The inherited part copies the given values, while userMember is the player's own row with that
// id. The two can differ until RefreshAll.
UserMemberCustom::UserMemberCustom(const User_Member& card)
    : User_Member(card), userMember(Model::Member::GetUserMember(card.user_member_id)) {
  Refresh();
}

bool UserMemberCustom::IsAnotherStoryReleased() const {
  return novel_status == int(NovelStatus::ReleaseLaw) || novel_status == int(NovelStatus::ReleaseChaos);
}

bool UserMemberCustom::HasStories(NovelType route) const {
  // Normal belongs to the first form, the other routes to the awakened one. So either form may
  // ask: for Law, 1230 and 1231 both lead to 1231.
  const int card = member_id / 10 * 10 + (route == NovelType::Normal ? 0 : 1);
  const auto isThere = [&](const m_Quest_Member& episode) {
    return episode.member_id == card && episode.novel_type == int(route);
  };
  return Master().m_quest_member.Find(isThere) != nullptr;
}

bool UserMemberCustom::HasRoads() const { return HasStories(NovelType::Law) || HasStories(NovelType::Chaos); }

void UserMemberCustom::RefreshAll() {
  Rows<User_Member>& owned = User().user_member;
  // The table is copied, changed and put back as a whole. Only the inherited part of this object
  // goes into the row, and a card that isn't in the table isn't added.
  std::vector<User_Member> cards = owned.Copy();
  const auto stored = std::ranges::find(cards, user_member_id, &User_Member::user_member_id);
  if (stored != cards.end()) {
    *stored = *this;
    owned = std::move(cards);
  }
  // The table may have just been replaced, so the row has to be looked up again before Refresh
  // reads it.
  userMember = Model::Member::GetUserMember(user_member_id);
  Refresh();
}

void UserMemberCustom::Refresh() {
  FindMasters();
  mQuestMembers = {};
  // The episodes are emptied before this exit, so a card that is no partner has none; the fields
  // set further down keep their values.
  if (!Model::Member::IsPartner(master)) return;
  const int route = NovelRoute::GetNovelTypeFromStatus(novel_status);
  // A status without a route gives 0 and leaves novelType as it was.
  if (route != 0) novelType = static_cast<NovelType>(route);
  subAttribute = Model::Member::GetSubAttributeId(master->sub_attribute);
  level = 1;
  currentMaxLevel = Model::Member::GetMaxLevel(*master, overlimit_count);
  FindStories();
}

void UserMemberCustom::FindMasters() {
  master = Model::Member::GetMasterMember(member_id);
  awakeningMaster = baseMaster = nullptr;
  if (!Model::Member::IsPartner(master)) return;
  // Integer division cuts off the last digit: 1231 gives 1230, so the card is awakened and its
  // first form is looked up. For 1230 it is the awakened form, 1231, that is looked up.
  const int baseId = member_id / 10 * 10;
  const bool isAwakened = member_id == baseId + 1;
  baseMaster = isAwakened ? Model::Member::GetMasterMember(baseId) : master;
  awakeningMaster = isAwakened ? master : Model::Member::GetMasterMember(baseId + 1);
}

void UserMemberCustom::FindStories() {
  const MasterDataPack& tables = Master();
  const int route = int(novelType);
  mQuestMembers = tables.m_quest_member.Where(
      [&](const m_Quest_Member& episode) { return episode.member_id == member_id && episode.novel_type == route; });
  // Stages and quests are chosen by the quest ids of the episodes, so mQuestMembers must be filled
  // before this is used.
  const auto isOfRoute = [this](const auto& row) {
    return mQuestMembers.Find(&m_Quest_Member::quest_id, row.quest_id) != nullptr;
  };
  mstStages = tables.m_quest_stage.Where(isOfRoute);
  mstQuests = tables.m_quest.Where([&](const m_Quest& quest) {
    return quest.quest_category == int(GameConfig::Quest::Category::Partner) && isOfRoute(quest);
  });
  userAlbum = Model::Member::GetUserAlbum(member_id, novelType);

  // The last row of the route counts as its end, so this relies on the order of the table.
  isStoryRead = !mQuestMembers.empty() && mQuestMembers[mQuestMembers.size() - 1].quest_id == quest_id;
  storyReleasedCount = Count(mQuestMembers, [this](const auto& episode) { return episode.lv <= level; });
  // Without an album entry the card's own position is used. A quest that isn't on this route is
  // not found and counts as 0.
  storyClearCount =
      CountUpTo(mQuestMembers.Find(&m_Quest_Member::quest_id, userAlbum ? userAlbum->quest_id : quest_id));

  // After a change of route the card still stands at an episode of the old one.
  const Row<m_Quest_Member> standsAt =
      userMember ? tables.m_quest_member.Find(&m_Quest_Member::quest_id, userMember->quest_id) : nullptr;
  const bool isReading = quest_id != 0 && standsAt && standsAt->novel_type == route;
  // With episodes 101, 102 and 103 and the card at 102, two are read.
  storyReadCount =
      isReading ? Count(mQuestMembers, [this](const auto& episode) { return episode.quest_id <= quest_id; }) : 0;
}

// Compares episode_id, so the order of the rows doesn't matter; the given episode itself is
// counted too.
int UserMemberCustom::CountUpTo(const Row<m_Quest_Member>& episode) const {
  return episode ? Count(mQuestMembers, [&](const auto& other) { return other.episode_id <= episode->episode_id; })
                 : 0;
}

}  // namespace Zeph
