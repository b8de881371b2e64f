#include "core/unix_time.h"

#include "engine/app.h"

namespace Zeph::UnixTime {

using namespace std::chrono;

int64_t Now() { return duration_cast<seconds>(engine::App::Get().calendar.now().time_since_epoch()).count(); }

int64_t FromDateTime(DateTime date) {
  const engine::Calendar& calendar = engine::App::Get().calendar;
  // The zone's offset is known for moments only: the first guess finds one close enough to ask again.
  const auto read = [&](seconds offset) { return system_clock::time_point(date.time_since_epoch() - offset); };
  const auto guess = read(calendar.offset(read(seconds(0))));
  return duration_cast<seconds>(read(calendar.offset(guess)).time_since_epoch()).count();
}

DateTime FromUnixTime(int64_t value) { return DateTime(seconds(value) + hours(9)); }

}  // namespace Zeph::UnixTime
