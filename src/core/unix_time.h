#pragma once

#include <cstdint>

#include "core/date_time.h"

/// Seconds since 1970 in the world's common time.
namespace Zeph::UnixTime {

int64_t Now();
/// Of a reading of the device's clock.
int64_t FromDateTime(DateTime date);
/// What a clock in Japan shows then.
DateTime FromUnixTime(int64_t seconds);

}  // namespace Zeph::UnixTime
