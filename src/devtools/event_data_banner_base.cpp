/*
 * Tells by the server's clock whether an event is running and how much of it is left.
 */
#include "devtools/event_data_banner_base.h"

#include "core/utility_date_time.h"

namespace Zeph {

EventDataBannerBase::Banner EventDataBannerBase::IsBanner() const {
  if (!fromTime || !endTime) return Banner::NONE;
  const DateTime now = UtilityDateTime::GetServerDate();
  // Both ends belong to the event: at endTime itself it is OPEN, and GetDiffTime still counts,
  // with zero left.
  return *fromTime <= now && now <= *endTime ? Banner::OPEN : Banner::CLOSED;
}

std::string EventDataBannerBase::GetDiffTime(bool useFormat) const {
  if (!endTime) return "終了";
  const TimeSpan left = *endTime - UtilityDateTime::GetServerDate();
  if (left < TimeSpan::zero()) return "イベントは終了しました";
  return (useFormat ? "終了まで残り" : "") + UtilityDateTime::InLargestUnit(left);
}

}  // namespace Zeph
