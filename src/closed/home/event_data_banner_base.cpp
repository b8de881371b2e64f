/*
 * Tells whether a banner's period is running and how much of it is left, measured against the
 * server's date at each call.
 */
#include "closed/home/event_data_banner_base.h"

#include "core/settings/util_player_prefs.h"
#include "core/utility_date_time.h"

namespace Zeph {

bool EventDataBannerBase::IsRangeDateTime(DateTime moment, DateTime from, DateTime to) {
  return from <= moment && moment <= to;
}

bool EventDataBannerBase::IsOpen() const {
  return fromTime && endTime && IsRangeDateTime(UtilityDateTime::GetServerDate(), *fromTime, *endTime);
}

EventDataBannerBase::Banner EventDataBannerBase::IsBanner() const {
  if (!fromTime || !endTime) {
    // A question that also changes something: for id 7 it deletes the key SaveIsFirst_7.
    UtilPlayerPrefs::DeleteKey("SaveIsFirst_" + std::to_string(id));
    return Banner::NONE;
  }
  return IsOpen() ? Banner::OPEN : Banner::CLOSED;
}

std::string EventDataBannerBase::GetDiffTime(bool useFormat) const {
  if (!endTime) return "終了";
  const TimeSpan left = *endTime - UtilityDateTime::GetServerDate();
  // At the very last moment nothing is left, but the event isn't over yet; IsOpen counts that
  // moment in, too.
  if (left < TimeSpan::zero()) return "イベントは終了しました";
  return (useFormat ? "終了まで残り" : "") + UtilityDateTime::InLargestUnit(left);
}

}  // namespace Zeph
