#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "core/date_time.h"

/// The game's "now": the device's clock, corrected to that of the server, which runs in Japan. Where a date is a
/// text, one that can't be read counts as MIN_DATE, unless the function is said to throw.
namespace Zeph::UtilityDateTime {

inline constexpr DateTime UnixEpoch{};

/// Server time minus device time.
inline TimeSpan serverDateDiff{};
/// Takes the server's time in Unix seconds; 0 and what is no such number mean "like the device".
void SetServerDateDiff(std::string_view serverTime);
/// Now for an empty text. Throws std::invalid_argument for one that is no date.
DateTime GetServerDate(std::string_view date = {});

// ---- periods: a start belongs to its period, a close doesn't

/// The date still lies ahead.
bool IsPeriodAgo(std::string_view date);
/// The date has been reached.
bool IsPeriodAfter(std::string_view date);
/// False when there is no close.
bool IsPeriodDuring(std::string_view start, std::string_view close);

// The same for today at the text's time of day.
bool IsPeriodAgoHour(std::string_view time);
bool IsPeriodAfterHour(std::string_view time);
bool IsPeriodDuringHour(std::string_view start, std::string_view close);

// The same for a moment other than now, when a target is given.
bool IsPeriodAgo(DateTime date, DateTime target = MIN_DATE);
bool IsPeriodAfter(DateTime date, DateTime target = MIN_DATE);
bool IsPeriodDuring(DateTime start, DateTime close, DateTime target = MIN_DATE);
/// The mask has a character for each day from Monday to Sunday; "1" stands for yes.
bool IsPeriodDuringDow(std::string_view mask, DateTime target = MIN_DATE);
/// The first day that such a mask allows.
std::optional<std::chrono::weekday> GetWeek(std::string_view mask);

// The same for times of day, as the time since midnight. Here the close belongs to the period.
bool IsPeriodAgoForDay(TimeSpan time);
bool IsPeriodAfterForDay(TimeSpan time);
bool IsPeriodDuringForDay(TimeSpan start, TimeSpan close, DateTime target = MIN_DATE);

// ---- time that is left

/// Zero for an empty text.
TimeSpan GetLimit(std::string_view date);
TimeSpan GetLimit(DateTime date);
TimeSpan GetRemainingDate(std::string_view date);
TimeSpan GetRemainingDate(DateTime date);
/// "3日", "2時間", "5分"; less than a minute is "1分".
std::string GetLimitTime(std::string_view date);
/// "3日前"; from 32 days on "1ヶ月以上前", less than a minute is "1分以内".
std::string GetLastLogin(std::string_view date);
/// "3日", "2時間", "5分"; less than a minute is "0分".
std::string InLargestUnit(TimeSpan span);
/// "03日", "02時間", "05分"; less than a minute is "0分".
std::string ConvertFormatFrom(TimeSpan span);
std::string ConvertFormatFrom(TimeSpan span, std::string_view prefix);

// ---- texts and numbers

/// "yyyy-MM-dd HH:mm". Throws std::invalid_argument for what is no date.
std::string GetChangeDateFormat(std::string_view date);
/// "yyyy-MM-dd HH:mm:ss", as dates are stored. Throws std::invalid_argument for what is no date.
std::string GetBaseChangeDateFormat(std::string_view date);
std::string GetBaseChangeDateFormat(DateTime date);

/// Seconds from 1970 on the game's own clock: in Japan nine hours more than Unix time. GetDateTime turns them back.
int64_t GetUnixTime();
int64_t GetUnixTime(DateTime date);
DateTime GetDateTime(int64_t seconds);

}  // namespace Zeph::UtilityDateTime
