/*
 * Checks the reading, comparing, wording and converting of dates with the clock held still. The
 * fixture replaces the calendar's two functions, one for the moment and one for the zone's offset,
 * and tests that need another zone replace the offset again. Server time is the device's local
 * time plus serverDateDiff, a value shared by all tests here, so it is set to zero before and
 * after each one.
 */
#include "core/date_time.h"

#include <stdexcept>

#include "core/unix_time.h"
#include "core/utility_date_time.h"
#include "tests/support/running_app.h"

using namespace Zeph;
using namespace Zeph::UtilityDateTime;
using namespace std::chrono;

namespace {

/// In Japan, on a Friday at 12:30.
class DateTimeTest : public RunningApp {
 protected:
  // This is 03:30 UTC on 2026-12-25, and nine hours more make 12:30.
  static constexpr int64_t unixNow = 1798169400;

  DateTimeTest() {
    // The 400 milliseconds show where a fraction is kept and where it is dropped.
    app.calendar.now = [] { return system_clock::time_point(seconds(unixNow) + milliseconds(400)); };
    SetZone(hours(9));
    SetServerDateDiff("0");
  }
  ~DateTimeTest() override { SetServerDateDiff("0"); }

  void SetZone(seconds offset) {
    app.calendar.offset = [offset](system_clock::time_point) { return offset; };
  }
  /// As it is stored.
  static std::string At(TimeSpan fromNow) { return GetBaseChangeDateFormat(GetServerDate() + fromNow); }
};

TEST_F(DateTimeTest, ReadsDatesAndNothingElse) {
  // A time alone takes today's date. Some wrong numbers would look right if they were narrowed
  // before the check: 257 becomes 1 in eight bits, and 67562 becomes 2026 in sixteen.
  const struct {
    const char *text, *read;
  } cases[] = {
      {"2026-12-25 01:02:03", "2026-12-25 01:02:03"},
      {" 2026/1/2 3:04 ", "2026-01-02 03:04:00"},
      {"2024-02-29", "2024-02-29 00:00:00"},
      {"9:05", "2026-12-25 09:05:00"},
      {"9999-12-31 23:59:59", "9999-12-31 23:59:59"},
      {"", "none"},
      {"soon", "none"},
      {"20261225", "none"},
      {"2026-02-29", "none"},
      {"2026-257-01", "none"},
      {"2026-12--5", "none"},
      {"0000-00-00 00:00:00", "none"},
      {"67562-12-25", "none"},
      {"2026-12-25 24:00:00", "none"},
      {"2026-12-25 10:00 11:00", "none"},
      {"10:00 2026-12-25", "none"},
  };
  for (const auto& [text, read] : cases) {
    const auto date = ReadDate(text);
    EXPECT_EQ(date ? GetBaseChangeDateFormat(*date) : "none", read) << text;
  }
  // The seconds are cut off, not rounded.
  EXPECT_EQ(GetChangeDateFormat("2026/1/2 3:04:05"), "2026-01-02 03:04");
  // ReadDate answers bad text with an empty value, but these two throw.
  EXPECT_THROW(GetBaseChangeDateFormat("soon"), std::invalid_argument);
  EXPECT_THROW(GetServerDate("soon"), std::invalid_argument);
}

TEST_F(DateTimeTest, APeriodHasItsStartButNotItsClose) {
  // An empty date acts as one long past: as a start it has been reached, as a close it is over.
  const struct {
    const char *start, *close;
    bool isDuring;
  } cases[] = {
      {"2026-12-25 12:30:00", "2026-12-25 12:30:01", true},
      {"2026-12-25 12:30:01", "2027-01-01 00:00:00", false},
      {"2026-12-01 00:00:00", "2026-12-25 12:30:00", false},
      {"", "2027-01-01 00:00:00", true},
      {"2026-12-01 00:00:00", "", false},
  };
  for (const auto& [start, close, isDuring] : cases) {
    EXPECT_EQ(IsPeriodDuring(start, close), isDuring) << start << " to " << close;
  }
  EXPECT_FALSE(IsPeriodAgo(""));

  const DateTime newYear = *ReadDate("2027-01-01");
  // IsPeriodAgo holds while the date is still ahead, as new year is on 25 December. IsPeriodAfter
  // holds from the date itself on.
  EXPECT_TRUE(IsPeriodAgo(newYear));
  EXPECT_TRUE(IsPeriodAfter(newYear, newYear));
  EXPECT_TRUE(IsPeriodDuring(newYear, newYear + days(1), newYear));
  // Asked at the very moment of the close, the period is already over.
  EXPECT_FALSE(IsPeriodDuring(newYear, newYear + days(1), newYear + days(1)));
}

TEST_F(DateTimeTest, KnowsHoursOfTheDayAndDaysOfTheWeek) {
  // Only the time of day counts, so the year 2001 in the next line doesn't matter.
  EXPECT_TRUE(IsPeriodDuringHour("12:30:00", "13:00:00"));
  EXPECT_TRUE(IsPeriodDuringHour("2001-05-05 09:00:00", "2001-05-05 20:00:00"));
  EXPECT_FALSE(IsPeriodDuringHour("09:00:00", "12:30:00"));
  EXPECT_FALSE(IsPeriodDuringHour("12:31", "20:00"));

  const DateTime noon = *ReadDate("2026-12-26 12:00:00");
  EXPECT_TRUE(IsPeriodDuringForDay(hours(12), hours(13), noon));
  // Here the closing hour still belongs to the period, unlike in IsPeriodDuringHour: at exactly
  // 12:00 both 11 to 12 and 12 to 13 hold.
  EXPECT_TRUE(IsPeriodDuringForDay(hours(11), hours(12), noon));
  EXPECT_FALSE(IsPeriodDuringForDay(hours(13), hours(14), noon));
  EXPECT_TRUE(IsPeriodAgoForDay(hours(13)));
  EXPECT_TRUE(IsPeriodAfterForDay(hours(12)));

  std::string open;
  // The mask starts on Monday, so its last two places are Saturday and Sunday, and 26 December
  // 2026 is a Saturday.
  for (int day = 0; day < 7; ++day) open += IsPeriodDuringDow("0000011", noon + days(day)) ? '1' : '0';
  EXPECT_EQ(open, "1100000");  // from Saturday on
  EXPECT_TRUE(IsPeriodDuringDow("0000100"));
  // A mask of three places has none for Friday, which counts as closed.
  EXPECT_FALSE(IsPeriodDuringDow("111"));
}

TEST_F(DateTimeTest, SaysHowLongInItsLargestUnit) {
  const struct {
    TimeSpan span;
    const char *left, *since, *padded;
  } cases[] = {
      {seconds(20), "1分", "1分以内", "0分"},      {minutes(5), "5分", "5分前", "05分"},
      {minutes(90), "1時間", "1時間前", "01時間"}, {days(3) + hours(4), "3日", "3日前", "03日"},
      {days(31), "31日", "31日前", "31日"},        {days(32), "32日", "1ヶ月以上前", "32日"},
  };
  for (const auto& [span, left, since, padded] : cases) {
    // The stored text loses the 400 milliseconds, so without the extra second five minutes would
    // have only 4:59.6 left and read as four.
    EXPECT_EQ(GetLimitTime(At(span + seconds(1))), left);
    EXPECT_EQ(GetLastLogin(At(-span)), since);
    EXPECT_EQ(ConvertFormatFrom(span), padded);
  }
  EXPECT_EQ(GetLimitTime(""), "00:00:00");
  EXPECT_EQ(GetLastLogin(""), "00:00:00");
  // A negative span counts as zero and keeps its prefix.
  EXPECT_EQ(ConvertFormatFrom(-days(3) - minutes(12), "あと"), "あと0分");
  EXPECT_EQ(GetLimit(""), TimeSpan(0));
  // A date that has passed gives a negative rest, not zero.
  EXPECT_EQ(GetLimit("2026-12-25 12:30:00"), milliseconds(-400));
}

TEST_F(DateTimeTest, TheServersClockIsThatOfJapanWhereverTheDeviceIs) {
  SetZone(hours(-5));
  // With no difference set, the server's date is just the device's own, 14 hours behind Japan.
  EXPECT_EQ(GetBaseChangeDateFormat(GetServerDate()), "2026-12-24 22:30:00");
  // The difference now covers both the zone and the clock: 14 hours and one minute are added to
  // 22:30.
  SetServerDateDiff(std::to_string(unixNow + 60));
  EXPECT_EQ(GetBaseChangeDateFormat(GetServerDate()), "2026-12-25 12:31:00");
  EXPECT_FALSE(IsPeriodAgo("2026-12-25 12:31:00"));
  for (const char* text : {"0", "abc", "", "12 o'clock", "9223372036854775807", "99999999999999999999"}) {
    // Starts from a difference other than zero, so the next call has to clear it. The inputs
    // include text that only begins with a number and values too large to use.
    SetServerDateDiff("1");
    SetServerDateDiff(text);
    EXPECT_EQ(serverDateDiff, TimeSpan(0)) << text;
  }
}

TEST_F(DateTimeTest, CountsSecondsOnItsOwnClockAndOnTheWorlds) {
  // GetUnixTime counts Japan's local time as if it were UTC, nine hours more than the world's
  // count, and GetDateTime reads it back the same way. UnixTime keeps to the common count, so the
  // two must not be mixed.
  EXPECT_EQ(GetUnixTime(), unixNow + 9 * 3600);
  EXPECT_EQ(GetBaseChangeDateFormat(GetDateTime(GetUnixTime())), "2026-12-25 12:30:00");
  EXPECT_EQ(GetBaseChangeDateFormat(UnixTime::FromUnixTime(0)), "1970-01-01 09:00:00");
  EXPECT_EQ(UnixTime::Now(), unixNow);
  EXPECT_EQ(UnixTime::FromDateTime(DeviceNow()), unixNow);

  // A zone that goes from one hour to two at 01:00 of the common time.
  const system_clock::time_point change{sys_days(2026y / March / 29) + hours(1)};
  app.calendar.offset = [=](system_clock::time_point moment) { return hours(moment < change ? 1 : 2); };
  const int64_t atChange = duration_cast<seconds>(change.time_since_epoch()).count();
  // The offset is that of the date being converted: 01:59 less one hour is 00:59 UTC, a minute
  // before the change, and 03:01 less two hours is 01:01, a minute after it.
  EXPECT_EQ(UnixTime::FromDateTime(*ReadDate("2026-03-29 01:59:00")), atChange - 60);
  EXPECT_EQ(UnixTime::FromDateTime(*ReadDate("2026-03-29 03:01:00")), atChange + 60);
}

}  // namespace
