#pragma once

#include <cstdint>

#include "core/date_time.h"

/// Seconds since 1970 in the world's common time.
namespace Zeph::UnixTime {

int64_t Now();
/// Takes a time as the device's clock shows it.
int64_t FromDateTime(DateTime date);
/// Gives the time as a clock in Japan shows it.
DateTime FromUnixTime(int64_t seconds);

}  // namespace Zeph::UnixTime
