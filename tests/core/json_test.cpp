/*
 * Checks how loosely typed JSON values turn into the types that fields need. Text, int, bool and
 * float conversions fall back to a default when a value doesn't fit, while the long, short and
 * unsigned ones throw. Dates fall back to the present moment.
 */
#include <gtest/gtest.h>

#include "core/json/utility_json.h"
#include "engine/store/json.h"
#include "tests/support/running_app.h"

using namespace Zeph;
using nlohmann::json;

namespace {

TEST(JsonTest, ValuesReadAsTheirFieldsNeedThem) {
  struct Row {
    json value;
    std::string text;
    int number;
    bool flag;
    std::optional<int64_t> strict;  // none: throws
  };
  // Note 3'000'000'000: it is too large for an int and gives 0, not a wrapped number, while the
  // long keeps it. The text "12.5" isn't cut to 12 but gives 0, and throws as a long. Null is 0
  // for both.
  const Row rows[] = {
      {nullptr, "", 0, false, 0},   {12, "12", 12, false, 12},
      {"12", "12", 12, false, 12},  {"12.5", "12.5", 0, false, {}},
      {"abc", "abc", 0, false, {}}, {"", "", 0, false, {}},
      {12.0, "12", 12, false, 12},  {0.5, "0.5", 0, false, {}},
      {true, "True", 0, true, {}},  {"tRUE", "tRUE", 0, true, {}},
      {"yes", "yes", 0, false, {}}, {3'000'000'000, "3000000000", 0, false, 3'000'000'000},
      {-7, "-7", -7, false, -7},
  };
  for (const Row& row : rows) {
    SCOPED_TRACE(row.value.dump());
    EXPECT_EQ(UtilityJson::ChangeStringItem(row.value), row.text);
    EXPECT_EQ(UtilityJson::ChangeIntItem(row.value), row.number);
    EXPECT_EQ(UtilityJson::ChangeBoolItem(row.value), row.flag);
    if (row.strict) {
      EXPECT_EQ(UtilityJson::ChangeLongItem(row.value), *row.strict);
    } else {
      EXPECT_THROW(UtilityJson::ChangeLongItem(row.value), std::invalid_argument);
    }
  }
  // A short ends at 32'767, so 40'000 is refused, not wrapped.
  EXPECT_THROW(UtilityJson::ChangeShortItem(40'000), std::invalid_argument);
  EXPECT_THROW(UtilityJson::ChangeUlongItem(-1), std::invalid_argument);
  // The largest unsigned value of 64 bits must not pass through a signed or floating type on its
  // way.
  EXPECT_EQ(UtilityJson::ChangeUlongItem(18'446'744'073'709'551'615u), 18'446'744'073'709'551'615u);
  EXPECT_EQ(UtilityJson::ChangeFloatItem("0.5"), 0.5f);
  EXPECT_EQ(UtilityJson::ChangeFloatItem("half"), 0);
}

class JsonDateTest : public RunningApp {};

TEST_F(JsonDateTest, WhatIsNoDateIsNow) {
  EXPECT_EQ(UtilityJson::ChangeDateTime("2020-01-02 03:04:05"), ReadDate("2020-01-02 03:04:05"));
  // The clock is read twice here, hence a margin and no exact match.
  EXPECT_LT(DeviceNow() - UtilityJson::ChangeDateTime("soon"), std::chrono::seconds(10));
}

}  // namespace
