#include "engine/text/utf.h"

#include <gtest/gtest.h>

using namespace engine;

TEST(Utf, CountsUnitsAndCutsBetweenWholeCharacters) {
  struct Case {
    std::string_view text;
    int length, limit;
    std::string_view kept;
  };
  const Case cases[] = {
      {"", 0, 6, ""},
      {"灯台", 2, 1, "灯"},
      {"𠮷野家", 4, 1, ""},  // the first sign counts two
      {"𠮷野家", 4, 3, "𠮷野"},
      {"か\u3099き", 3, 1, ""},  // a voicing mark on its own belongs to its kana
      {"a👨‍👩‍👧b", 10, 8, "a"},
      {"a👨‍👩‍👧b", 10, 9, "a👨‍👩‍👧"},
      {"葛\U000E0100城", 4, 2, ""},  // the form of a name's sign
      {"abc", 3, 99, "abc"},
  };
  for (const Case& each : cases) {
    EXPECT_EQ(Utf16Length(each.text), each.length) << each.text;
    EXPECT_EQ(CutToUtf16(each.text, each.limit), each.kept) << each.text << " to " << each.limit;
    EXPECT_EQ(ToUtf8(ToUtf16(each.text)), each.text);
  }
}

TEST(Utf, BrokenBytesNeitherStopNorVanish) {
  const std::string cut = std::string("灯台").substr(0, 4);
  EXPECT_EQ(ToUtf8(ToUtf16(cut)), "灯\uFFFD");
  EXPECT_EQ(Characters(cut).size(), 2u);
  EXPECT_EQ(CutToUtf16(cut, 2), cut);
}
