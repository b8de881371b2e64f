/*
 * Checks small helpers on a running app: random ranges, numbered text patterns, trimming of
 * invisible characters and the names of enum values. The tests share no state and lean on edge
 * cases such as empty ranges, leftover braces and codes without a name.
 */
#include <stdexcept>

#include "core/enum_ex.h"
#include "core/util_random.h"
#include "core/util_string.h"
#include "tests/support/running_app.h"

using namespace Zeph;

namespace {

using UtilitiesTest = RunningApp;

TEST_F(UtilitiesTest, RandomNumbersStayInTheirRangeAndReachAllOfIt) {
  int seen[3] = {};
  // The upper bound is left out: -1, 0 and 1 become the indexes 0 to 2, with about 100 draws
  // apiece, so 60 leaves room for chance.
  for (int i = 0; i < 300; ++i) ++seen[UtilRandom::Range(-1, 2) + 1];
  for (const int count : seen) EXPECT_GT(count, 60);
  EXPECT_EQ(UtilRandom::Next(0), 0);
  EXPECT_EQ(UtilRandom::Range(0, 0), 0);
  EXPECT_EQ(UtilRandom::Range(3, 0), 0);
  EXPECT_EQ(UtilRandom::Range(7, 7), 7);
}

TEST_F(UtilitiesTest, PatternsTakeTheirValuesByNumber) {
  EXPECT_EQ(UtilString::Format("{1}/{0}、{1}", 3, "光"), "光/3、光");
  EXPECT_EQ(UtilString::Format("chara/{0:D8}_chara", 42), "chara/00000042_chara");
  EXPECT_EQ(UtilString::Format("{\"a\": {0}} {9} {x} {", 1), "{\"a\": 1} {9} {x} {");
  // A value that looks like a placeholder isn't replaced again.
  EXPECT_EQ(UtilString::Format("{0}", "{0}"), "{0}");
  EXPECT_EQ(UtilString::BuildString({"a", "", "灯"}), "a灯");
  EXPECT_EQ(UtilString::BuildString({}), "");
}

TEST_F(UtilitiesTest, NothingUnseenStandsAtTheEndsOfAText) {
  const char* const unseen[] = {" ",      "\t\n",   "\r\n",         "\u00a0", "\u2003", "\u3000",
                                "\u200b", "\u200d", "\u2060",       "\ufeff", "\u00ad", "\u200e",
                                "\u202e", "\u3164", "\u115f\u1160", "\uffa0", "\u2800", "\ufe0f"};
  std::string all;
  for (const std::string sign : unseen) {
    all += sign;
    EXPECT_EQ(UtilString::Trimmed(sign + sign), "") << sign;
    EXPECT_EQ(UtilString::Trimmed(sign + "灯 台" + " " + sign), "灯 台") << sign;
  }
  EXPECT_EQ(UtilString::Trimmed(all), "");
  // Inside a text the joiners stay, and a variation selector stays with the sign before it; a byte
  // that isn't UTF-8 is left alone.
  for (const char* whole : {"👨\u200d👩\u200d👧", "❤\ufe0f", "a\u200bb", "か\u3099", "\xff"}) {
    EXPECT_EQ(UtilString::Trimmed(whole), whole);
  }
}

TEST_F(UtilitiesTest, OperationsOfTheGameLibraryHaveNames) {
  EXPECT_STREQ(EnumEx::ToStringFromEnum(GameLibConnect::REQUEST_MIGRATION), "REQUEST_MIGRATION");
  for (const int code : {0, 24}) {
    EXPECT_THROW(EnumEx::ToStringFromEnum(static_cast<GameLibConnect>(code)), std::invalid_argument);
  }
}

}  // namespace
