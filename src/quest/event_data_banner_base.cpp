/*
 * Compares an event's start and end with the server's clock, to tell whether its banner is open
 * and to put the time left into words.
 */
#include "quest/event_data_banner_base.h"

#include "core/utility_date_time.h"

namespace Zeph {
namespace {

// Only the largest unit is shown, rounded down: 47 hours give "1日", 90 minutes "1時間", and 59
// seconds "0分".
std::string InWholeUnits(TimeSpan left) {
  using namespace std::chrono;
  if (left >= days(1)) return std::to_string(left / days(1)) + "日";
  if (left >= hours(1)) return std::to_string(left / hours(1)) + "時間";
  return std::to_string(left / minutes(1)) + "分";
}

}  // namespace

EventDataBannerBase::Banner EventDataBannerBase::IsBanner() const {
  if (!fromTime || !endTime) return Banner::NONE;
  const DateTime now = UtilityDateTime::GetServerDate();
  // Both limits belong to the event.
  return *fromTime <= now && now <= *endTime ? Banner::OPEN : Banner::CLOSED;
}

std::string EventDataBannerBase::GetDiffTime(bool useFormat) const {
  if (!endTime) return "終了";
  const TimeSpan left = *endTime - UtilityDateTime::GetServerDate();
  // At the very end nothing is left but the event isn't over yet, so "0分" is shown.
  if (left < TimeSpan::zero()) return "イベントは終了しました";
  return (useFormat ? "終了まで残り" : "") + InWholeUnits(left);
}

}  // namespace Zeph
