/*
 * Answers questions about periods, time left and date texts, all measured against one corrected
 * clock. SetServerDateDiff stores the shift between server and device, and every "now" below adds
 * it; until it is called the shift is zero. Texts are read either leniently, with MIN_DATE for
 * what can't be read, or strictly, with an exception. Spans are shown in a single unit, which one
 * helper picks for all the texts.
 */
#include "core/utility_date_time.h"

#include <stdexcept>

#include "core/unix_time.h"
#include "core/util_string.h"
#include "engine/base/number.h"

namespace Zeph::UtilityDateTime {

using namespace std::chrono;

namespace {

DateTime Lenient(std::string_view text) { return ReadDate(text).value_or(MIN_DATE); }

DateTime Strict(std::string_view text) {
  const auto date = ReadDate(text);
  if (!date) throw std::invalid_argument("\"" + std::string(text) + "\" is no date");
  return *date;
}

DateTime Now() { return GetServerDate(); }
// MIN_DATE is the mark for "no target", so it can't be asked about as a moment itself.
DateTime OrNow(DateTime target) { return target == MIN_DATE ? Now() : target; }
TimeSpan TimeOfDay(DateTime date) { return date - floor<days>(date); }
// Only the time of day is used from the text; a date in it is dropped.
DateTime TodayAt(std::string_view time) { return floor<days>(Now()) + TimeOfDay(Lenient(time)); }

struct Amount {
  int64_t number = 0;  // 0: less than a minute, or over
  const char* unit = "分";
};

/// In the largest unit that the span fills.
Amount Largest(TimeSpan span) {
  // Rounds down: 36 hours are 1日. A negative span passes none of the tests and comes out as 0分.
  if (span >= days(1)) return {span / days(1), "日"};
  if (span >= hours(1)) return {span / hours(1), "時間"};
  if (span >= minutes(1)) return {span / minutes(1), "分"};
  return {};
}

constexpr const char* noSpan = "00:00:00";

}  // namespace

void SetServerDateDiff(std::string_view serverTime) {
  // What lies beyond the year 9999 is no time that a server has.
  constexpr int64_t last = 253'402'300'799;
  const int64_t value = engine::ReadNumber<int64_t>(serverTime).value_or(0);
  // Checked before the conversion, so that a huge number can't overflow the date arithmetic.
  const bool isTime = value != 0 && -last <= value && value <= last;
  // The server's side is in Japan's time, so the difference also holds the gap between the time
  // zones, not just a clock that is wrong.
  serverDateDiff = isTime ? UnixTime::FromUnixTime(value) - DeviceNow() : TimeSpan(0);
}

DateTime GetServerDate(std::string_view date) {
  // The shift is added to a given date as well: the text is taken as device time.
  return (date.empty() ? DeviceNow() : Strict(date)) + serverDateDiff;
}

// An unreadable date is MIN_DATE and so counts as long reached: as a start it opens the period, as
// a close it ends it.
bool IsPeriodAgo(std::string_view date) { return Now() < Lenient(date); }
bool IsPeriodAfter(std::string_view date) { return !IsPeriodAgo(date); }
bool IsPeriodDuring(std::string_view start, std::string_view close) {
  return IsPeriodAfter(start) && IsPeriodAgo(close);
}

bool IsPeriodAgoHour(std::string_view time) { return Now() < TodayAt(time); }
bool IsPeriodAfterHour(std::string_view time) { return !IsPeriodAgoHour(time); }
// Both ends lie on today's date, so the start has to be earlier in the day than the close for any
// time to match.
bool IsPeriodDuringHour(std::string_view start, std::string_view close) {
  return IsPeriodAfterHour(start) && IsPeriodAgoHour(close);
}

bool IsPeriodAgo(DateTime date, DateTime target) { return OrNow(target) < date; }
bool IsPeriodAfter(DateTime date, DateTime target) { return !IsPeriodAgo(date, target); }
bool IsPeriodDuring(DateTime start, DateTime close, DateTime target) {
  return IsPeriodAfter(start, target) && IsPeriodAgo(close, target);
}

bool IsPeriodDuringDow(std::string_view mask, DateTime target) {
  // ISO counts Monday as 1 and Sunday as 7: a Wednesday looks at index 2, as in "0010000". Days
  // beyond a short mask count as no.
  const size_t day = weekday(floor<days>(OrNow(target))).iso_encoding() - 1;
  return day < mask.size() && mask[day] == '1';
}

std::optional<weekday> GetWeek(std::string_view mask) {
  const size_t day = mask.find('1');
  // Finding nothing gives npos, which fails the test too. Index 6 becomes weekday(7), which chrono
  // takes as Sunday.
  return day < 7 ? std::optional(weekday(static_cast<unsigned>(day) + 1)) : std::nullopt;
}

bool IsPeriodAgoForDay(TimeSpan time) { return time > TimeOfDay(Now()); }
bool IsPeriodAfterForDay(TimeSpan time) { return !IsPeriodAgoForDay(time); }
bool IsPeriodDuringForDay(TimeSpan start, TimeSpan close, DateTime target) {
  const TimeSpan time = TimeOfDay(OrNow(target));
  return start <= time && time <= close;
}

TimeSpan GetLimit(std::string_view date) { return date.empty() ? TimeSpan(0) : GetRemainingDate(date); }
TimeSpan GetLimit(DateTime date) { return GetRemainingDate(date); }
TimeSpan GetRemainingDate(std::string_view date) { return GetRemainingDate(Lenient(date)); }
// Negative once the date has passed; callers that show it take the absolute value first.
TimeSpan GetRemainingDate(DateTime date) { return date - Now(); }

std::string GetLimitTime(std::string_view date) {
  if (date.empty()) return noSpan;
  const auto [number, unit] = Largest(abs(GetRemainingDate(date)));
  return number == 0 ? "1分" : std::to_string(number) + unit;
}

std::string GetLastLogin(std::string_view date) {
  if (date.empty()) return noSpan;
  const TimeSpan span = abs(GetRemainingDate(date));
  // Has to come before the choice of a unit, which knows nothing larger than days.
  if (span >= days(32)) return "1ヶ月以上前";
  const auto [number, unit] = Largest(span);
  return number == 0 ? "1分以内" : std::to_string(number) + unit + "前";
}

std::string InLargestUnit(TimeSpan span) {
  const auto [number, unit] = Largest(span);
  return std::to_string(number) + unit;
}

std::string ConvertFormatFrom(TimeSpan span) {
  const auto [number, unit] = Largest(span);
  // Zero is handled apart, since the pattern would make "00分" of it.
  return number == 0 ? "0分" : UtilString::Format("{0:D2}{1}", number, unit);
}
std::string ConvertFormatFrom(TimeSpan span, std::string_view prefix) {
  return std::string(prefix) + ConvertFormatFrom(span);
}

std::string GetChangeDateFormat(std::string_view date) {
  // Cuts the seconds off: "2024-05-01 12:34:56" keeps its first 16 characters.
  return GetBaseChangeDateFormat(date).substr(0, std::string_view("yyyy-MM-dd HH:mm").size());
}
std::string GetBaseChangeDateFormat(std::string_view date) { return GetBaseChangeDateFormat(Strict(date)); }
std::string GetBaseChangeDateFormat(DateTime date) {
  const year_month_day day(floor<days>(date));
  // Fractions of a second are dropped first, so that the parts below are whole numbers.
  const hh_mm_ss time(floor<seconds>(TimeOfDay(date)));
  return UtilString::Format("{0:D4}-{1:D2}-{2:D2} {3:D2}:{4:D2}:{5:D2}", int(day.year()), unsigned(day.month()),
                            unsigned(day.day()), time.hours().count(), time.minutes().count(),
                            time.seconds().count());
}

int64_t GetUnixTime() { return GetUnixTime(Now()); }
// Counts the clock's own reading from 1970, so the result mustn't be mixed with that of
// UnixTime::Now. Fractions are lost on the way, and GetDateTime can't bring them back.
int64_t GetUnixTime(DateTime date) { return (date - UnixEpoch) / seconds(1); }
DateTime GetDateTime(int64_t value) { return UnixEpoch + seconds(value); }

}  // namespace Zeph::UtilityDateTime
