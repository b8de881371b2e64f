#include <gtest/gtest.h>

#include <nlohmann/json.hpp>

#include "core/json/json_data_view.h"
#include "core/json/utility_json.h"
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
  EXPECT_THROW(UtilityJson::ChangeShortItem(40'000), std::invalid_argument);
  EXPECT_THROW(UtilityJson::ChangeUlongItem(-1), std::invalid_argument);
  EXPECT_EQ(UtilityJson::ChangeUlongItem(18'446'744'073'709'551'615u), 18'446'744'073'709'551'615u);
  EXPECT_EQ(UtilityJson::ChangeFloatItem("0.5"), 0.5f);
  EXPECT_EQ(UtilityJson::ChangeFloatItem("half"), 0);
}

class JsonDateTest : public RunningApp {};

TEST_F(JsonDateTest, WhatIsNoDateIsNow) {
  EXPECT_EQ(UtilityJson::ChangeDateTime("2020-01-02 03:04:05"), ReadDate("2020-01-02 03:04:05"));
  EXPECT_LT(DeviceNow() - UtilityJson::ChangeDateTime("soon"), std::chrono::seconds(10));
}

TEST(JsonTest, AViewShowsWhatIsThere) {
  const auto view = JsonDataView::Deserialize(R"({"a": "true", "list": [1, "2", 2.5], "no": null})");
  EXPECT_TRUE(view["a"].Bool());
  EXPECT_EQ(view.Count(), 3u);
  const auto list = view["list"];
  EXPECT_EQ(list.At(0)->Long() + list.At(1)->Int(), 3);
  EXPECT_EQ(list.At(2)->Double(), 2.5);
  EXPECT_FALSE(list.At(3) || list.At(-1));
  EXPECT_EQ(list.Members().size(), 3u);
  EXPECT_EQ(view.Members()[0].key, "a");
  EXPECT_TRUE(view["no"].IsNull() && JsonDataView::Deserialize("").IsNull());
  EXPECT_FALSE(JsonDataView::Deserialize(R"("True")").Bool());
}

TEST(JsonTest, AViewRefusesWhatIsOfAnotherKind) {
  const auto view = JsonDataView::Deserialize(R"({"list": [1.5], "word": "ship"})");
  const auto complaint = [](const auto& look) -> std::string {
    try {
      look();
    } catch (const std::exception& error) {
      return error.what();
    }
    return "";
  };
  EXPECT_EQ(complaint([&] { view.At(0); }), "FE11121");
  EXPECT_EQ(complaint([&] { view["list"]["word"]; }), "FE11120");
  EXPECT_NE(complaint([&] { view["missing"]; }), "");
  EXPECT_NE(complaint([&] { view["list"].At(0)->Long(); }), "");
  EXPECT_NE(complaint([&] { view["word"].Int(); }), "");
  EXPECT_NE(complaint([&] { view["word"].Double(); }), "");
}

}  // namespace
