#include "storylibrary/still_records.h"

#include <algorithm>
#include <set>
#include <utility>

#include "core/game_manager.h"
#include "core/utility_date_time.h"
#include "data/master_data_pack.h"
#include "data/partners/member.h"
#include "data/user_data_pack.h"

namespace Zeph::Partner {
namespace {

using REFINE_STATE = StillListFilter::REFINE_STATE;

const MasterDataPack& Master() { return *GameManager::Instance()->master; }

template <class T>
std::set<int> IdsOf(const Rows<T>& stills) {
  std::set<int> ids;
  for (const T& still : stills) ids.insert(still.still_id);
  return ids;
}

std::set<int> FoundStills(STILL_CATEGORY category) {
  const UserDataPack& user = *GameManager::Instance()->user;
  switch (category) {
    case STILL_CATEGORY::PARTNER:
      return IdsOf(user.user_still_member);
    case STILL_CATEGORY::STORY:
      return IdsOf(user.user_still_story);
    case STILL_CATEGORY::EVENT:
      return IdsOf(user.user_still_event);
  }
  return {};
}

bool HasState(bool isFound, REFINE_STATE wanted) {
  if (wanted == REFINE_STATE::NONE) return true;
  return wanted == (isFound ? REFINE_STATE::ACQUIRED : REFINE_STATE::UNACQUIRED);
}

/// A still's place in the album's order, by its partner or story; none when it doesn't pass the filter.
std::optional<int> PlaceOf(const m_Still& still, STILL_CATEGORY category, const StillListFilter& filter) {
  if (category == STILL_CATEGORY::PARTNER) {
    const auto card = Model::Member::GetMasterMember(still.search_member_id);
    if (!card || !filter.PassesCard(*card)) return std::nullopt;
    return card->order_no;
  }
  if (category == STILL_CATEGORY::EVENT) return 0;
  if (filter.mainMemberId != 0 && filter.mainMemberId != still.search_member_id) return std::nullopt;
  const auto partner = Master().m_main_member.Find(&m_Main_Member::main_member_id, still.search_member_id);
  return partner ? partner->order_no : 0;  // the prologues come first
}

}  // namespace

std::vector<StillData> FindStills(STILL_CATEGORY category, const StillListFilter& filter) {
  const std::set<int> owned = FoundStills(category);
  std::vector<std::pair<int, StillData>> placed;
  const Rows<m_Still>& all = Master().m_still;
  for (size_t i = 0; i < all.size(); ++i) {
    const m_Still& still = all[i];
    if (still.still_category != static_cast<int>(category)) continue;
    const bool isFound = owned.contains(still.still_id);
    if (!HasState(isFound, filter.refineState) || !UtilityDateTime::IsPeriodAfter(still.open_date)) continue;
    if (const auto place = PlaceOf(still, category, filter)) placed.push_back({*place, {isFound, all.At(i)}});
  }
  std::ranges::sort(placed, {},
                    [](const auto& entry) { return std::pair(entry.first, entry.second.mStill->still_id); });
  std::vector<StillData> stills;
  for (auto& entry : placed) stills.push_back(std::move(entry.second));
  return stills;
}

}  // namespace Zeph::Partner
