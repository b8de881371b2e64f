#pragma once

#include <chrono>
#include <optional>
#include <string>

#include "core/date_time.h"

namespace Zeph {

/// Something that lasts for a while and has a banner: an event, or the quests of a weekday. Its functions answer
/// for the present moment.
struct EventDataBannerBase {
  int id = 0;
  int category = 0;  // each kind of banner counts its own
  std::optional<std::chrono::weekday> week;
  std::optional<DateTime> fromTime, endTime;  // both moments belong to the period
  std::optional<DateTime> bannerCloseDate;
  std::string imgOnPath, imgOffPath;  // while it is open, and while it is closed
  int order = 0;
  bool isGameEvent = false;
  std::string newsLink;

  static bool IsRangeDateTime(DateTime moment, DateTime from, DateTime to);

  enum class Banner { NONE = 0, OPEN = 1, CLOSED = 2 };
  /// None without a period; what was noted about its first time is then forgotten.
  Banner IsBanner() const;
  bool IsOpen() const;

  /// "終了まで残り2日"; without the format "2日".
  std::string GetDiffTime(bool useFormat = true) const;
};

}  // namespace Zeph
