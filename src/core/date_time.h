#pragma once

#include <chrono>
#include <optional>
#include <string_view>

namespace Zeph {

/// What a clock on a wall shows: it knows no time zone.
using DateTime = std::chrono::local_time<std::chrono::milliseconds>;
using TimeSpan = std::chrono::milliseconds;

/// Stands for "no date", and for a text that is none.
inline constexpr DateTime MIN_DATE{std::chrono::local_days{std::chrono::January / 1 / 1}};

/// The device's clock.
DateTime DeviceNow();

/// "2026-12-25 01:02:03"; slashes will do, and what stands last may be missing. A time alone is one of today.
std::optional<DateTime> ReadDate(std::string_view text);

}  // namespace Zeph
