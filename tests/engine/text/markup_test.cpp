#include "engine/text/markup.h"

#include <gtest/gtest.h>

#include <sstream>

#include "engine/text/utf.h"

using namespace engine;

namespace {

/// "plain{what it is}" for each part.
std::string Show(const MarkedText& marked) {
  std::string shown;
  for (const auto& part : marked.parts) {
    const auto length = static_cast<size_t>(part.end - part.begin);
    shown += ToUtf8(std::u16string_view(marked.plain).substr(static_cast<size_t>(part.begin), length));
    std::ostringstream what;
    if (part.color) what << (part.color->r > 0 ? "red" : "black") << (part.color->a > 0 ? " " : " clear ");
    if (part.size) what << *part.size << ' ';
    if (part.isBold) what << "bold ";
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
