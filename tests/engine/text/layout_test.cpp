#include "engine/text/layout.h"

#include <gtest/gtest.h>

#include "engine/text/utf.h"

using namespace engine;

namespace {

constexpr float size = 20;

TextStyle Plain() {
  TextStyle style;
  style.size = size;
  style.lineHeight = 30;
  return style;
}

MarkedText Marked(std::string_view text) { return ReadMarkup(text, ReadHtmlColor); }

TextLayout Placed(std::string_view text, Vec2 room, TextFit fit = {.wraps = true}) {
  TextLayout layout(Marked(text), Plain());
  layout.Place({0, 0, room.x, room.y}, fit);
  return layout;
}

/// The lines as a reader sees them, with "|" between.
std::string Lines(std::string_view text, float signs, float height = 300) {
  MarkedText marked = Marked(text);
  TakeReadings(marked);
  TextLayout layout(marked, Plain());
  layout.Place({0, 0, signs * size, height}, {.wraps = true});
  const std::u16string& plain = marked.plain;
  std::u16string lines;
  for (size_t i = 0; i < plain.size(); ++i) {
    const int index = static_cast<int>(i);
    if (i > 0 && layout.CharacterBox(index).top < layout.CharacterBox(index - 1).top) lines += u'|';
    if (plain[i] != u'\n') lines += plain[i];
  }
  return ToUtf8(lines);
}

}  // namespace

TEST(TextLayout, BreaksLinesAsJapaneseBooksDo) {
  struct Case {
    const char* text;
    float signs;
    const char* lines;
  };
  const Case cases[] = {
      {"灯台の光が窓をよぎる", 7, "灯台の光が窓を|よぎる"},
      {"灯台の光が、窓をよぎる。", 5, "灯台の|光が、窓を|よぎる。"},  // no comma at a line's start
      {"灯台の<color=red>光</color>が<b>窓</b>をよぎる", 7, "灯台の光が窓を|よぎる"},
      {"この{便箋:びんせん}と{硝子:ガラス}", 6, "この|便箋と硝子"},
      {"どのフィルムをまわしますか？", 8, "どのフィルムを|まわしますか？"},
      {"ここにふれてみてください", 9, "ここにふれてみて|ください"},
      {"ここで再度お試しください", 7, "ここで再度|お試しください"},
      // Signs that are particles elsewhere don't tear a word.
      {"部品は、さがさなかった", 9, "部品は、|さがさなかった"},
      {"桟橋を見てたんだけど", 8, "桟橋を|見てたんだけど"},
      {"それは親方のなんだ", 8, "それは|親方のなんだ"},
      {"柱時計がとまりました", 8, "柱時計が|とまりました"},
      {"もう三十枚、時計屋の引き出しに", 6, "もう三十枚、|時計屋の|引き出しに"},
      {"標は「おかえり」と言った", 4, "標は|「おかえ|り」と|言った"},  // no bracket at its end
      {"一九七三年 11月12日の消印", 5, "一九七三年 |11月|12日の|消印"},
      {"合言葉はLighthouseです", 6, "合言葉は|Lighthouse|です"},  // words and numbers whole
      {"Lighthouse", 2, "Ligh|tho|use"},                          // unless there is no other way
      {"一行目\n\n三行目", 9, "一行目||三行目"},
      {"全角の空白　　　で終わる行", 5, "全角の空白　　　|で終わる行"},
      {"含\tまれる", 9, "含\tまれる"},
      // One or two signs aren't left alone; their neighbours come along.
      {"手紙は、どこへ行くのか", 9, "手紙は、どこへ|行くのか"},
      {"手紙は、まだ来ない？ ね", 11, "手紙は、まだ|来ない？ ね"},
      {"ありがとうございました", 9, "ありがとうござい|ました"},
      {"ありがとうございました", 10, "ありがとうござい|ました"},  // more than one, where one alone would be left
      {"はい。\nうん", 9, "はい。|うん"},
  };
  for (const Case& each : cases) EXPECT_EQ(Lines(each.text, each.signs), each.lines) << each.text;
}

TEST(TextLayout, TearsPhrasesOnlyForRoom) {
  constexpr auto text = "だれにも読まれなかった手紙は、夜の書庫で眠ります。";
  EXPECT_EQ(Lines(text, 13), "だれにも読まれなかった|手紙は、夜の書庫で|眠ります。");
  EXPECT_EQ(Lines(text, 13, 60), "だれにも読まれなかった手紙|は、夜の書庫で眠ります。");
}

/// While one writes, nothing but the last word may move.
TEST(TextLayout, FillsLinesForWhoeverWrites) {
  const TextLayout layout = Placed("灯台の光が窓をよぎる", {9 * size, 300}, {.wraps = true, .keepsPhrases = false});
  EXPECT_EQ(layout.LineCount(), 2);
  EXPECT_NEAR(layout.CharacterBox(8).left, 8 * size, 0.1);
  EXPECT_EQ(layout.CharacterBox(9).left, 0);
}

TEST(TextLayout, KnowsWhereEachCharacterStands) {
  const TextLayout layout = Placed("𠮷野\n<size=40>大</size>か\u3099", {200, 100});
  const auto expect = [&](int index, const Box& box) {
    const Box found = layout.CharacterBox(index);
    EXPECT_NEAR(found.left, box.left, 0.1) << index;
    EXPECT_NEAR(found.right, box.right, 0.1) << index;
    EXPECT_NEAR(found.bottom, box.bottom, 0.1) << index;
    EXPECT_NEAR(found.top, box.top, 0.1) << index;
  };
  expect(0, {0, 75, 20, 95});  // both halves of 𠮷
  expect(1, {0, 75, 20, 95});
  expect(2, {20, 75, 40, 95});
  expect(3, {40, 75, 40, 95});        // the line end
  expect(4, {0, 20, 40, 60});         // in the middle of a line of 60, as high as its largest sign
  expect(5, {40, 22.4f, 60, 42.4f});  // on the same base line
  expect(6, {40, 22.4f, 60, 42.4f});
  EXPECT_EQ(layout.CharacterBox(7).Width(), 0);
  EXPECT_EQ(layout.CharacterBox(7).left, layout.CharacterBox(99).left);
  EXPECT_EQ(layout.LineCount(), 2);
}

TEST(TextLayout, MeasuresWhatItWillTake) {
  const TextLayout layout(Marked("潮騒が、聞こえるだろう。\nうん"), Plain());
  const auto expect = [&](float width, Vec2 needed) {
    EXPECT_NEAR(layout.Measure(width).x, needed.x, 0.1) << width;
    EXPECT_NEAR(layout.Measure(width).y, needed.y, 0.1) << width;
  };
  expect(0, {240, 60});
  expect(240, {240, 60});
  expect(239, {160, 90});  // the stop takes its phrase with it
  EXPECT_EQ(TextLayout(Marked(""), Plain()).Measure().y, 30);
  EXPECT_EQ(TextLayout(Marked("灯台"), Plain(), 4).Measure().x, 44);  // no spacing after the last
}

TEST(TextLayout, StandsWhereItIsAskedTo) {
  for (const Vec2 align : {Vec2{0, 1}, {0.5f, 0.5f}, {1, 0}}) {
    const Box first = Placed("灯台", {100, 90}, {.align = align}).CharacterBox(0);
    EXPECT_NEAR(first.left, align.x * 60, 0.1);
    EXPECT_NEAR(first.top, 25 + align.y * 60, 0.1);
  }
}

TEST(TextLayout, FindsRoomOrSaysThatThereIsMore) {
  TextFit fit{.wraps = true, .smallest = 10};
  const TextLayout shrunk = Placed("灯台の光が窓をよぎる", {100, 30}, fit);
  EXPECT_EQ(shrunk.LineCount(), 1);
  EXPECT_EQ(shrunk.Scale(), 0.5f);
  EXPECT_EQ(Placed("灯台の光", {100, 30}, fit).Scale(), 1);
  EXPECT_EQ(Placed("灯台の光が窓をよぎる、何度も", {100, 30}, fit).Scale(), 0.5f);  // never smaller

  fit = {.wraps = true, .cutsOff = true};
  const TextLayout cut = Placed("灯台の光が窓をよぎる", {100, 40}, fit);
  EXPECT_EQ(cut.LineCount(), 1);
  EXPECT_EQ(cut.Glyphs().size(), 5u);  // 灯台の光…
  EXPECT_EQ(cut.CharacterBox(4).Width(), 0);
  fit.wraps = false;
  EXPECT_EQ(Placed("灯台の光が窓をよぎる\nそう", {100, 90}, fit).Glyphs().size(), 7u);
  EXPECT_EQ(Placed("灯台の光が", {100, 90}, fit).Glyphs().size(), 5u);

  // Where nobody gave a rectangle there is room for all.
  const TextLayout free = Placed("灯台の光", {0, 0}, {.wraps = true, .cutsOff = true, .smallest = 10});
  EXPECT_EQ(free.Scale(), 1);
  EXPECT_EQ(free.Glyphs().size(), 4u);
}

TEST(TextLayout, TakesOtherFontsForWhatItsOwnLacks) {
  const TextLayout layout =
      Placed("灯ཨ台", {100, 30});  // Tibetan: whether there is a font for it is the device's affair
  EXPECT_EQ(layout.CharacterBox(2).Width(), size);
  EXPECT_GT(layout.CharacterBox(2).left, size);
}

/// Where the readings' letters stand: the first glyphs that are smaller than the text.
TEST(TextLayout, SetsReadingsAboveTheirWords) {
  struct Case {
    const char* text;
    float signs;
    std::vector<Vec2> middles;  // of each letter, from the first line's middle, in signs
    std::vector<int> comes;     // with which sign
  };
  constexpr float up = 0.8f, reading = 0.63f;
  const Case cases[] = {
      {"あの{便箋:びん}", 9, {{2.5f, up}, {3.5f, up}}, {2, 2}},  // spread over its word
      {"あの{標:しるべ}だ", 9, {{2.5f - reading, up}, {2.5f, up}, {2.5f + reading, up}}, {2, 2, 2}},
      // At the edges it keeps inside.
      {"{標:しるべ}", 9, {{reading / 2, up}, {reading * 1.5f, up}, {reading * 2.5f, up}}, {0, 0, 0}},
      {"あの{標:しるべ}",
       3,
       {{3 - reading * 2.5f, up}, {3 - reading * 1.5f, up}, {3 - reading / 2, up}},
       {2, 2, 2}},
      // A word longer than a line shares it.
      {"{灯台守:とうだいもり}", 2, {{1, up}, {1, up}, {1, up}, {1, up}, {1, up}, {1, up}}, {0, 0, 0, 0, 2, 2}},
  };
  for (const Case& each : cases) {
    MarkedText marked = Marked(each.text);
    TakeReadings(marked);
    TextLayout layout(marked, Plain());
    layout.Place({0, 0, each.signs * size, 0}, {.wraps = true});
    std::vector<Vec2> middles;
    std::vector<int> comes;
    for (const TextLayout::Glyph& glyph : layout.Glyphs()) {
      const float own = layout.Runs()[glyph.run].size;
      if (own == size) continue;
      middles.push_back({(glyph.place.x + own / 2) / size, (glyph.place.y + 0.38f * own + 15) / size});
      comes.push_back(glyph.sign);
    }
    ASSERT_EQ(middles.size(), each.middles.size()) << each.text;
    EXPECT_EQ(comes, each.comes) << each.text;
    if (layout.LineCount() > 1) continue;
    for (size_t i = 0; i < middles.size(); ++i) {
      EXPECT_NEAR(middles[i].x, each.middles[i].x, 0.02f) << each.text << i;
      EXPECT_NEAR(middles[i].y, each.middles[i].y, 0.02f) << each.text << i;
    }
  }
}
