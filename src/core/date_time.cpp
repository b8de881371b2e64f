/*
 * Reads the device's clock and turns text into a DateTime. ReadDate cuts the text at blanks and
 * offers the words to ReadTime and ReadDay, which both leave the numbers and their limits to
 * Split. Text that doesn't fit comes back up as an empty optional, not as an exception.
 */
#include "core/date_time.h"

#include <array>
#include <charconv>
#include <sstream>
#include <string>

#include "engine/app.h"

namespace Zeph {

using namespace std::chrono;

namespace {

/// Two or three numbers with a mark between them, none above its limit: "1:02" is 1, 2 and 0.
std::optional<std::array<int, 3>> Split(std::string_view text, std::string_view marks, std::array<int, 3> limits) {
  // Zeros stand in for numbers that the text leaves out.
  std::array<int, 3> numbers{};
  for (size_t i = 0; i < numbers.size(); ++i) {
    const char* end = text.data() + text.size();
    const auto [stop, error] = std::from_chars(text.data(), end, numbers[i]);
    // from_chars accepts a minus sign, hence the test below zero; a number too big for int arrives
    // as an error.
    if (error != std::errc() || numbers[i] < 0 || numbers[i] > limits[i]) return {};
    // One number alone is refused, so "12" is neither a time nor a day.
    if (stop == end) return i > 0 ? std::optional(numbers) : std::nullopt;
    if (marks.find(*stop) == std::string_view::npos) return {};
    text = std::string_view(stop + 1, end);
  }
  // Reached when a mark follows the third number, as in "1:02:03:4".
  return {};
}

std::optional<local_days> ReadDay(std::string_view text) {
  const auto parts = Split(text, "-/", {9999, 12, 31});
  if (!parts) return {};
  // "2026-12" leaves the day at 0, and ok() refuses it just as it refuses February 30. Year 0
  // passes the limits but falls to the MIN_DATE test.
  const year_month_day day = year((*parts)[0]) / (*parts)[1] / (*parts)[2];
  return day.ok() && local_days(day) >= MIN_DATE ? std::optional(local_days(day)) : std::nullopt;
}

std::optional<seconds> ReadTime(std::string_view text) {
  const auto parts = Split(text, ":", {23, 59, 59});
  if (!parts) return {};
  return hours((*parts)[0]) + minutes((*parts)[1]) + seconds((*parts)[2]);
}

}  // namespace

DateTime DeviceNow() {
  const engine::Calendar& calendar = engine::App::Get().calendar;
  const auto moment = calendar.now();
  // Adding the offset turns the moment into local wall time.
  return DateTime(floor<milliseconds>(moment.time_since_epoch() + calendar.offset(moment)));
}

std::optional<DateTime> ReadDate(std::string_view text) {
  std::istringstream words{std::string(text)};
  std::string first, second, more;
  words >> first >> second >> more;
  if (!more.empty()) return {};
  // A time is tried first, and counts from today's midnight.
  if (const auto time = ReadTime(first); time && second.empty()) return floor<days>(DeviceNow()) + *time;

  const auto day = ReadDay(first);
  const auto time = ReadTime(second.empty() ? "0:00" : second);
  return day && time ? std::optional<DateTime>(*day + *time) : std::nullopt;
}

}  // namespace Zeph
