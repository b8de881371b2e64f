/*
 * Checks how tagged text becomes plain text plus styled parts, and what may be done with it
 * afterwards. The source goes through ReadMarkup first, then TakeReadings lifts the reading marks
 * out of the plain text, and PutIn replaces placeholders last. Parts and readings are ranges into
 * the same plain string, so a step that shortens or lengthens it has to move both. The tests turn
 * the result back into one readable line and compare that.
 */
#include "engine/text/markup.h"

#include <gtest/gtest.h>

#include <sstream>

#include "engine/scene/style.h"
#include "engine/text/utf.h"

using namespace engine;

namespace {

/// "plain{what it is}" for each part.
std::string Show(const MarkedText& marked) {
  std::string shown;
  for (const auto& part : marked.parts) {
    const auto length = static_cast<size_t>(part.end - part.begin);
    // Ranges count UTF-16 units, so the piece is cut from the UTF-16 text and converted
    // afterwards.
    shown += ToUtf8(std::u16string_view(marked.plain).substr(static_cast<size_t>(part.begin), length));
    std::ostringstream what;
    if (part.color) what << (part.color->r > 0 ? "red" : "black") << (part.color->a > 0 ? " " : " clear ");
    if (part.size) what << *part.size << ' ';
    if (part.isBold) what << "bold ";
    // Whatever was written ends in a space, and that space becomes the closing brace: "red 25 "
    // gives "{red 25}". A part without any style gets no braces.
    if (!what.str().empty()) shown.append("{").append(what.str()).back() = '}';
  }
  return shown;
}

}  // namespace

TEST(Markup, WorksInPairsAndLosesNoText) {
  struct Case {
    const char *source, *shown;
  };
  const Case cases[] = {
      {"", ""},
      {"灯<color=#ff0000>油</color>。", "灯油{red}。"},
      {"<color=#ff000000>見</color>", "見{red clear}"},
      {"<color=red>赤</color><color=\"white\">白</color>", "赤{red}白{red}"},
      {"<size=25><color=#000>N\n</color></size>終", "N\n{black 25}終"},
      {"<b>太<size=40>大</b>中</size>小", "太{bold}大{40 bold}中{40}小"},  // pairs that cross
      {"<color=red>外<color=black>内</color>外</color>", "外{red}内{black}外{red}"},
      {"<b></b>", ""},
      // Not a working pair: text.
      {"<b>閉じない", "<b>閉じない"},
      {"開かない</b>", "開かない</b>"},
      {"<笑> 1 < 2 > 0 <", "<笑> 1 < 2 > 0 <"},
      {"<color=nothing>x</color>", "<color=nothing>x</color>"},
      {"<size=-3>x</size><size=1e9>y</size>", "<size=-3>x</size><size=1e9>y</size>"},
      {"<<b>太</b>>", "<太{bold}>"},
  };
  const auto readColor = [](std::string_view name, Color& color) {
    const bool isRed = name == "red" || name.starts_with("#ff0000") || name == "white";
    color = {isRed ? 1.f : 0.f, 0, 0, name.size() == 9 ? 0.f : 1.f};
    return name != "nothing";
  };
  for (const Case& each : cases) EXPECT_EQ(Show(ReadMarkup(each.source, readColor)), each.shown) << each.source;
}

TEST(Markup, TakesOnlyWholeReadings) {
  struct Case {
    const char *source, *plain, *readings;
  };
  const Case cases[] = {
      {"{標:しるべ}の{鞄:かばん}", "標の鞄", "標=しるべ 鞄=かばん "},
      {"時刻: {霧笛:むてき}: {user}", "時刻: 霧笛: {user}", "霧笛=むてき "},
      {"{<color=red>便</color>箋:びんせん}だ", "便箋だ", "便箋=びんせん "},  // a colour inside a mark
      {"<b>{角:か:ど}</b>", "角", "角=か:ど "},
      {"{{角:かど}}", "{角}", "角=かど "},
      {"{:かど}{角:}{角}{角:かど", "{:かど}{角:}{角}{角:かど", ""},
      {"{角\n:かど} } : {", "{角\n:かど} } : {", ""},
  };
  for (const Case& each : cases) {
    MarkedText marked = ReadMarkup(each.source, ReadHtmlColor);
    // The tags are gone by now, so a colour pair that opened inside a mark and closed before its
    // colon doesn't disturb the mark.
    TakeReadings(marked);
    std::string readings;
    for (const auto& [begin, end, signs] : marked.readings) {
      const auto from = static_cast<size_t>(begin), length = static_cast<size_t>(end - begin);
      readings += ToUtf8(marked.plain.substr(from, length)) + "=" + ToUtf8(signs) + " ";
    }
    EXPECT_EQ(ToUtf8(marked.plain), each.plain) << each.source;
    EXPECT_EQ(readings, each.readings) << each.source;
    // Taking marks out shortens the text, and the last part has to shrink with it.
    if (!marked.parts.empty()) {
      EXPECT_EQ(marked.parts.back().end, static_cast<int>(marked.plain.size())) << each.source;
    }
  }
}

TEST(Markup, PutsNamesInAsTheyAre) {
  MarkedText marked = ReadMarkup("<color=red>{user}</color>の{鞄:かばん}、{user}", ReadHtmlColor);
  TakeReadings(marked);
  // The name looks like a mark with tags in it, and even holds the placeholder itself. It must go
  // in letter for letter, without being read or replaced again.
  marked.PutIn("{user}", "{角:<b>{user}</b>}");
  EXPECT_EQ(Show(marked), "{角:<b>{user}</b>}{red}の鞄、{角:<b>{user}</b>}");
  // The name has 17 units where "{user}" had 6, so the reading that began at 7 now begins at 18.
  EXPECT_EQ(marked.plain.substr(static_cast<size_t>(marked.readings[0].begin), 1), u"鞄");
  // An empty name takes its coloured part along, and the reading moves back to 1, behind "の".
  marked.PutIn("{角:<b>{user}</b>}", "");
  EXPECT_EQ(Show(marked), "の鞄、");
  EXPECT_EQ(marked.readings[0].begin, 1);
}
