/*
 * Works out the rewards for partners met and stories read, from the master tables and the player's
 * own data, and keeps no state between calls. Join pairs each gift with its thresholds and sorts
 * the result by cond_count; Where splits that list by comparing it with a fresh count. The next
 * reward is simply the first one left, so it depends on that order surviving the split.
 */
#include "quest/incentives.h"

#include <algorithm>

#include "core/config/quest.h"
#include "data/master_data_pack.h"
#include "data/packs.h"
#include "data/partners/member.h"
#include "data/user_data_pack.h"
#include "quest/data_access.h"

namespace Zeph::Quest::DataAccess {
namespace {

using Model::Member;

/// An awakened card is the same partner.
IncentiveCount CountPartners() {
  IncentiveCount count;
  for (const auto& [id, card] : Member::GetOpenMemberDict()) {
    const bool isAwakened = Member::GetSubAttributeId(card->sub_attribute) == Member::SubAttribute::A;
    if (!Member::IsPartner(card) || isAwakened) continue;
    ++count.total;
    if (User().user_album.Find(&User_Album::member_id, id)) ++count.have;
  }
  return count;
}

IncentiveCount CountStories() {
  IncentiveCount count;
  for (const m_Quest& quest : Master().m_quest) {
    if (quest.quest_category != static_cast<int>(GameConfig::Quest::Category::Partner)) continue;
    ++count.total;
    if (IsClear(quest.quest_id)) ++count.have;
  }
  return count;
}

/// A threshold may bring several things.
template <class Album>
std::vector<Incentive> Join(const Rows<Album>& thresholds) {
  std::vector<Incentive> all;
  for (const m_Album_Incentive& gift : Master().m_album_incentive) {
    const ItemData::Category category = ItemData::GetCategory(gift.item_category);
    const int item = category == ItemData::Category::Partner ? gift.member_id : gift.item_id;
    for (const Album& threshold : thresholds) {
      if (threshold.incentive_id != gift.incentive_id) continue;
      all.push_back({gift.incentive_id, category, item, threshold.amount, gift.amount});
    }
  }
  // Stable, so gifts of one threshold stay in the order of m_album_incentive.
  std::ranges::stable_sort(all, {}, &Incentive::cond_count);
  return all;
}

std::vector<Incentive> Where(IncentiveType type, bool isReceived) {
  std::vector<Incentive> all = GetIncentives(type);
  const int have = GetIncentiveCount(type).have;
  // Reaching the number exactly is enough: with have at 5, rewards at 3 and 5 are received and one
  // at 10 is ahead. What stays keeps its order, which GetNextIncentive needs.
  std::erase_if(all, [&](const Incentive& one) { return (one.cond_count <= have) != isReceived; });
  return all;
}

}  // namespace

IncentiveCount GetIncentiveCount(IncentiveType type) {
  return type == IncentiveType::PARTNER ? CountPartners() : CountStories();
}

std::vector<Incentive> GetIncentives(IncentiveType type) {
  return type == IncentiveType::PARTNER ? Join(Master().m_album_member) : Join(Master().m_album_novel);
}

std::vector<Incentive> GetIncentive4Received(IncentiveType type) { return Where(type, true); }
std::vector<Incentive> GetIncentive4NoReceived(IncentiveType type) { return Where(type, false); }

std::optional<Incentive> GetNextIncentive(IncentiveType type) {
  const std::vector<Incentive> ahead = GetIncentive4NoReceived(type);
  return ahead.empty() ? std::nullopt : std::optional(ahead.front());
}

std::optional<Incentive> GetLastIncentive(IncentiveType type) {
  const std::vector<Incentive> all = GetIncentives(type);
  // Past this check upper_bound lies beyond the first element, so std::prev has something to step
  // back to: with cond_counts 3, 3, 5 it finds the 5, and the second 3 is returned.
  if (all.empty()) return std::nullopt;
  // Of several that took as little, the last one.
  return *std::prev(std::ranges::upper_bound(all, all.front().cond_count, {}, &Incentive::cond_count));
}

bool HasIncentives() {
  return !GetIncentives(IncentiveType::PARTNER).empty() || !GetIncentives(IncentiveType::STORY).empty();
}

}  // namespace Zeph::Quest::DataAccess
