/*
 * Works out which gifts the player has earned and which are still ahead. IncentiveTable joins
 * thresholds with their gifts and sorts them; Received and NoReceived split such a list at the
 * player's count, and the next and last gifts are picked from its lower end. The counts come from
 * the first row of User_Album_Count if there is one, otherwise from the player's album and quests.
 */
#include "quest/incentive_table.h"

#include <algorithm>

#include "core/config/quest.h"
#include "data/master_data_pack.h"
#include "data/packs.h"
#include "data/partners/member.h"
#include "data/user_data_pack.h"
#include "quest/data_access.h"

namespace Zeph::Quest {
namespace {

using Model::Member;

/// A threshold may bring several things.
template <class Album>
std::vector<Incentive> GetList(const Rows<Album>& thresholds) {
  // Joins by incentive_id and makes an entry for each matching pair. A gift without a threshold,
  // or a threshold without a gift, leaves no entry.
  std::vector<Incentive> all;
  for (const m_Album_Incentive& gift : Master().m_album_incentive) {
    const ItemData::Category category = ItemData::GetCategory(gift.item_category);
    // Partners are named by member_id, everything else by item_id; later code sees only the one
    // chosen here.
    const int item = category == ItemData::Category::Partner ? gift.member_id : gift.item_id;
    for (const Album& threshold : thresholds) {
      if (threshold.incentive_id != gift.incentive_id) continue;
      all.push_back({gift.incentive_id, category, item, threshold.amount, gift.amount});
    }
  }
  // First and LastOfLowest rely on this ascending order. Gifts with the same threshold stay in the
  // order of m_album_incentive.
  std::ranges::stable_sort(all, {}, &Incentive::cond_count);
  return all;
}

// A threshold equal to the count is received: with 5 counted, 5 stays here and 6 goes. NoReceived
// tests the exact opposite, so each gift is in one of the two lists and not in both.
std::vector<Incentive> Received(std::vector<Incentive> all, int have) {
  std::erase_if(all, [have](const Incentive& one) { return one.cond_count > have; });
  return all;
}

std::vector<Incentive> NoReceived(std::vector<Incentive> all, int have) {
  std::erase_if(all, [have](const Incentive& one) { return one.cond_count <= have; });
  return all;
}

/// What a server has counted comes before what is counted here.
int Reached(int User_Album_Count::* counted, int here) {
  const Rows<User_Album_Count>& told = User().user_album_count;
  // The row decides, not its value: a told count of 0 also replaces a higher one from here.
  return told.empty() ? here : told[0].*counted;
}

// GetMemberCount returns what was counted here, so the told number is applied only at this point.
// For stories GetStoryCount does it itself.
int MembersMet() { return Reached(&User_Album_Count::member, DataAccess::GetMemberCount().have); }

std::optional<Incentive> First(const std::vector<Incentive>& ahead) {
  return ahead.empty() ? std::nullopt : std::optional(ahead.front());
}

/// Of several that took as little, the last one.
std::optional<Incentive> LastOfLowest(const std::vector<Incentive>& all) {
  if (all.empty()) return std::nullopt;
  // upper_bound finds the first entry above the lowest threshold, and the one before it is wanted.
  // For 5, 5, 10 that is the second 5. The list isn't empty here, so there is always one before.
  return *std::prev(std::ranges::upper_bound(all, all.front().cond_count, {}, &Incentive::cond_count));
}

}  // namespace

IncentiveTable::IncentiveTable()
    : member(GetList(Master().m_album_member)), story(GetList(Master().m_album_novel)) {}

namespace DataAccess {

/// An awakened card is the same partner.
IncentiveCount GetMemberCount() {
  IncentiveCount count;
  for (const auto& [id, card] : Member::GetOpenMemberDict()) {
    const bool isAwakened = Member::GetSubAttributeId(card->sub_attribute) == Member::SubAttribute::A;
    // Cards that aren't partners, and second cards, count neither as met nor towards the total.
    if (!Member::IsPartner(card) || isAwakened) continue;
    ++count.total;
    if (User().user_album.Find(&User_Album::member_id, id)) ++count.have;
  }
  return count;
}

IncentiveCount GetStoryCount() {
  IncentiveCount count;
  for (const m_Quest& quest : Master().m_quest) {
    if (quest.quest_category != static_cast<int>(GameConfig::Quest::Category::Partner)) continue;
    ++count.total;
    if (IsClear(quest.quest_id)) ++count.have;
  }
  // Only have is replaced; total remains the number of partner quests in the master table.
  count.have = Reached(&User_Album_Count::novel, count.have);
  return count;
}

std::vector<Incentive> GetMemberIncentive4Received() { return Received(IncentiveTable().member, MembersMet()); }
std::vector<Incentive> GetMemberIncentive4NoReceived() { return NoReceived(IncentiveTable().member, MembersMet()); }
std::vector<Incentive> GetStoryIncentive4Received() {
  return Received(IncentiveTable().story, GetStoryCount().have);
}
std::vector<Incentive> GetStoryIncentive4NoReceived() {
  return NoReceived(IncentiveTable().story, GetStoryCount().have);
}

// The list ahead keeps its ascending order, so its front is the gift that the player reaches
// soonest.
std::optional<Incentive> GetNextMemberIncentive() { return First(GetMemberIncentive4NoReceived()); }
std::optional<Incentive> GetNextStoryIncentive() { return First(GetStoryIncentive4NoReceived()); }
std::optional<Incentive> GetLastMemberIncentive() { return LastOfLowest(IncentiveTable().member); }
std::optional<Incentive> GetLastStoryIncentive() { return LastOfLowest(IncentiveTable().story); }

bool HasIncentives() {
  const IncentiveTable all;
  // Asks whether gifts exist at all, so it stays true after the player has received every one.
  return !all.member.empty() || !all.story.empty();
}

}  // namespace DataAccess
}  // namespace Zeph::Quest
