/*
 * Replaces the app's clock and checks what is said of the time left: for event banners, for the
 * daily quests, and for a countdown label that runs through a pause. The first two are asked
 * directly with fixed moments, while the label needs frames to run before its text follows the
 * clock.
 */
#include "closed/home/event_data_banner_base.h"
#include "closed/quest/remain_time.h"
#include "core/settings/util_player_prefs.h"
#include "core/utility_date_time.h"
#include "engine/scene/node.h"
#include "engine/scene/scene.h"
#include "engine/widgets/label.h"
#include "tests/support/running_app.h"

using namespace Zeph;
using namespace std::chrono;
using Quest::RemainTime;
using Quest::CharaSelect::CharaSelectType;

namespace {

using Periods = RunningApp;

TEST_F(Periods, ABannerKnowsWhetherItIsOpenAndHowLong) {
  // The clock stands still, so an end of exactly now and one a millisecond ago can be told apart.
  app.calendar.now = [] { return system_clock::time_point(seconds(1798169400)); };
  const DateTime now = UtilityDateTime::GetServerDate();
  using Banner = EventDataBannerBase::Banner;
  // Only the largest unit is told, rounded down: six hours less a second are 5時間. The last moment
  // itself is still open. Before the start the banner is closed yet tells the time to its end, and
  // with either date lacking it is NONE.
  const struct {
    std::optional<TimeSpan> from, end;
    Banner banner;
    const char *left, *leftAlone;
  } cases[] = {
      {-days(1), days(2) + hours(5), Banner::OPEN, "終了まで残り2日", "2日"},
      {-days(1), hours(6) - seconds(1), Banner::OPEN, "終了まで残り5時間", "5時間"},
      {-days(1), seconds(59), Banner::OPEN, "終了まで残り0分", "0分"},
      {seconds(0), seconds(0), Banner::OPEN, "終了まで残り0分", "0分"},
      {-days(1), -milliseconds(1), Banner::CLOSED, "イベントは終了しました", "イベントは終了しました"},
      {minutes(1), hours(1), Banner::CLOSED, "終了まで残り1時間", "1時間"},
      {{}, minutes(30), Banner::NONE, "終了まで残り30分", "30分"},
      {-days(1), {}, Banner::NONE, "終了", "終了"},
  };
  for (const auto& [from, end, banner, left, leftAlone] : cases) {
    // Set anew for each case, since IsBanner clears it when the answer is NONE. IsOpen is asked
    // first to show that it leaves the flag alone.
    UtilPlayerPrefs::SetInt("SaveIsFirst_7", 1);
    EventDataBannerBase event;
    event.id = 7;
    if (from) event.fromTime = now + *from;
    if (end) event.endTime = now + *end;
    EXPECT_EQ(event.IsOpen(), banner == Banner::OPEN) << left;
    EXPECT_TRUE(UtilPlayerPrefs::IsEnable("SaveIsFirst_7")) << "who only asks whether it is open forgets nothing";
    EXPECT_EQ(event.IsBanner(), banner) << left;
    EXPECT_EQ(event.GetDiffTime(), left);
    EXPECT_EQ(event.GetDiffTime(false), leftAlone);
    EXPECT_EQ(UtilPlayerPrefs::IsEnable("SaveIsFirst_7"), banner != Banner::NONE) << left;
  }
}

TEST_F(Periods, QuestsEndWithTheirDayAndASaturdaysWithSunday) {
  // The end lies just short of midnight: from 10:00 on Saturday it is 37時間 to the end of Sunday
  // and 13時間 to that of the same day, not 38 and 14.
  const struct {
    CharaSelectType type;
    const char *now, *left;
  } cases[] = {
      {CharaSelectType::IKUSEI_QUEST, "2026-12-25 23:30:20", "終了まで　残り 29分"},
      {CharaSelectType::YOUBI_QUEST, "2026-12-25 23:30:20", "終了まで　残り 29分"},
      {CharaSelectType::YOUBI_QUEST, "2026-12-26 10:00:00", "終了まで　残り 37時間"},  // a Saturday
      {CharaSelectType::IKUSEI_QUEST, "2026-12-26 10:00:00", "終了まで　残り 13時間"},
      {CharaSelectType::YOUBI_QUEST, "2026-12-27 22:29:59", "終了まで　残り 1時間"},
      {CharaSelectType::YOUBI_QUEST, "2026-12-27 23:59:59", "終了まで　残り 0分"},
  };
  for (const auto& [type, text, left] : cases) {
    const DateTime now = *ReadDate(text);
    EXPECT_EQ(RemainTime::GetText(RemainTime::GetEndTime(type, now) - now), left) << text;
  }
  EXPECT_EQ(RemainTime::GetText(-hours(3)), "終了まで　残り 0分");
}

TEST_F(Periods, ACountdownGoesByTheClockAfterAPause) {
  system_clock::time_point now = sys_days(December / 25 / 2026) + hours(20) + minutes(30) + seconds(20);
  // Held by reference, so moving now moves the app's clock.
  app.calendar.now = [&now] { return now; };
  app.calendar.offset = [](auto) { return seconds(0); };
  Node& node = app.scenes.Active().Root().AddChild();
  RemainTime& left = node.Add<RemainTime>();
  left.txtRemain = &node.AddChild().Add<Label>();
  left.SetType(CharaSelectType::IKUSEI_QUEST);
  Frames(1);
  EXPECT_EQ(left.txtRemain->Text(), "終了まで　残り 3時間");
  app.Pause(true);
  // From 20:30:20 to 23:30:20 while paused: no frame counts these hours, so the label must ask the
  // clock again.
  now += hours(3);
  app.Pause(false);
  Frames(2);
  EXPECT_EQ(left.txtRemain->Text(), "終了まで　残り 29分");
  // Now it is 00:00:20 of the next day. The end stays with the day before and isn't reckoned anew.
  now += minutes(30);
  Frames(2);
  EXPECT_TRUE(left.IsOutOfTimeSpan());
}

}  // namespace
