/*
 * Picks the stills that an album page shows. FindStills narrows the master table by category and
 * opening date, then by the player's filter, and marks what the player has found.
 */
#include "storylibrary/still_records.h"

#include <utility>

#include "core/utility_date_time.h"
#include "data/master_data_pack.h"
#include "data/packs.h"

namespace Zeph::Partner {
namespace {

using Model::UserStillListModel::StillUrlType;

StillListFilter::Stills FilterStill(STILL_CATEGORY category, StillListFilter::Stills stills,
                                    const StillListFilter& filter) {
  switch (category) {
    case STILL_CATEGORY::PARTNER:
      return filter.PartnerFiltering(std::move(stills));
    case STILL_CATEGORY::STORY:
      return filter.StoryFiltering(std::move(stills));
    case STILL_CATEGORY::EVENT:
      return filter.EventFiltering(std::move(stills));
  }
  // A value outside the enum gives an empty list.
  return {};
}

}  // namespace

StillUrlType ListOf(STILL_CATEGORY category) {
  if (category == STILL_CATEGORY::STORY) return StillUrlType::Story;
  // Whatever is neither story nor partner falls to the event list.
  return category == STILL_CATEGORY::PARTNER ? StillUrlType::Member : StillUrlType::Event;
}

std::vector<StillData> FindStills(STILL_CATEGORY category, const StillListFilter& filter) {
  StillListFilter::Stills out;
  for (const auto& still : Master().m_still.Held()) {
    // The enum's numbers are compared with the column directly, so they must match the table.
    const bool isOfCategory = still->still_category == static_cast<int>(category);
    if (isOfCategory && UtilityDateTime::IsPeriodAfter(still->open_date)) out.push_back(still);
  }
  std::vector<StillData> stills;
  for (const auto& still : FilterStill(category, std::move(out), filter)) {
    // Found or not, the still stays in the list; only its mark differs.
    stills.push_back({Model::UserStillListModel::IsExist(ListOf(category), still->still_id), still});
  }
  return stills;
}

}  // namespace Zeph::Partner
