#include "home/home_lines.h"

#include <gtest/gtest.h>

#include <set>

#include "tests/support/running_app.h"

using namespace Zeph;
using namespace Zeph::Home;

namespace {

using GameConfig::AssetMessage::CategoryHome;

TEST(HomeHours, FollowEachOtherWithoutAGap) {
  const struct {
    const char* time;
    int milliseconds;
    CategoryHome greeting;
    bool isDay;
  } cases[] = {
      {"00:00:00", 0, CategoryHome::NIGHT, false},    {"04:59:59", 999, CategoryHome::NIGHT, false},
      {"05:00:00", 0, CategoryHome::MORNING, true},   {"10:59:59", 0, CategoryHome::MORNING, true},
      {"10:59:59", 500, CategoryHome::MORNING, true}, {"11:00:00", 0, CategoryHome::NOON, true},
      {"16:59:59", 500, CategoryHome::NOON, true},    {"17:00:00", 0, CategoryHome::NOON, false},
      {"18:59:59", 999, CategoryHome::NOON, false},   {"19:00:00", 0, CategoryHome::NIGHT, false},
      {"23:59:59", 999, CategoryHome::NIGHT, false},
  };
  for (const auto& [time, milliseconds, greeting, isDay] : cases) {
    SCOPED_TRACE(time);
    const DateTime now = *ReadDate(std::string("2026-12-25 ") + time) + TimeSpan(milliseconds);
    EXPECT_EQ(GreetingAt(now), greeting);
    EXPECT_EQ(IsDay(now), isDay);
  }
}

TEST(HomeHours, EachVisitingTimeIsAnother) {
  const struct {
    const char *before, *now;
    bool isSame;
  } cases[] = {
      {"2026-12-24 19:00", "2026-12-25 04:59", true},  {"2026-12-25 04:59", "2026-12-25 05:00", false},
      {"2026-12-25 05:00", "2026-12-25 10:59", true},  {"2026-12-25 10:59", "2026-12-25 11:00", false},
      {"2026-12-25 18:59", "2026-12-25 19:00", false}, {"2026-12-24 08:00", "2026-12-25 08:00", false},
      {"2026-12-24 02:00", "2026-12-24 23:00", false},
  };
  for (const auto& [before, now, isSame] : cases) {
    EXPECT_EQ(IsSameVisitingTime(*ReadDate(before), *ReadDate(now)), isSame) << before << " " << now;
  }
}

class HomeLines : public RunningApp {
 protected:
  static Line Made(int id, CategoryHome category, int useType) {
    Line line;
    line.message_id = id;
    line.message_category = static_cast<int>(category);
    line.use_type = useType;
    return line;
  }
  static std::set<int> Ids(const Rows<Line>& lines) {
    std::set<int> ids;
    for (const Line& line : lines) ids.insert(line.message_id);
    return ids;
  }
  const Rows<Line> all = {Made(1, CategoryHome::MORNING, 1), Made(2, CategoryHome::MORNING, 4),
                          Made(3, CategoryHome::NIGHT, 1), Made(4, CategoryHome::TAP_COMMON, 1),
                          Made(5, CategoryHome::TAP_COMMON, 4)};
};

TEST_F(HomeLines, SomeAreKeptUntilTheStoryWasRead) {
  EXPECT_EQ(Ids(TapLines(all, false)), (std::set{4}));
  EXPECT_EQ(Ids(TapLines(all, true)), (std::set{4, 5}));
  EXPECT_EQ(Ids(GreetingLines(all, *ReadDate("2026-12-25 08:00:00"))), (std::set{1, 2}));
  EXPECT_TRUE(GreetingLines(all, *ReadDate("2026-12-25 12:00:00")).empty());
}

TEST_F(HomeLines, NobodySaysTheSameTwiceUnlessItIsAllHeKnows) {
  EXPECT_EQ(Choose({}, nullptr), nullptr);
  EXPECT_EQ(Choose(TapLines(all, false), all.At(3))->message_id, 4);
  Row<Line> line;
  for (int i = 0; i < 20; ++i) {
    const Row<Line> next = Choose(all, line);
    EXPECT_NE(next, line);
    line = next;
  }
}

}  // namespace
