#pragma once

#include <cstdint>
#include <optional>
#include <string_view>
#include <vector>

#include "engine/base/geometry.h"
#include "engine/scene/style.h"
#include "engine/text/markup.h"

namespace engine {

class Font;

// clang-format off
enum class TextAlign {
  UpperLeft, UpperCenter, UpperRight,
  MiddleLeft, MiddleCenter, MiddleRight,
  LowerLeft, LowerCenter, LowerRight,
};
// clang-format on

/// How text fills its rectangle.
struct TextFit {
  TextAlign align = TextAlign::UpperLeft;
  bool wraps = false;
  bool cutsOff = false;  // what finds no room becomes "…"; else it stands out of the rectangle
  float smallest = 0;    // the size down to which it may shrink to find room; 0: it never does
  friend bool operator==(const TextFit&, const TextFit&) = default;
};

/// Text as glyphs with a place for each. All lengths are units, so that lines break alike in every window.
class TextLayout {
 public:
  /// Letters of one font, size and colour.
  struct Run {
    const Font* font = nullptr;
    float size = 0;
    std::optional<Color> color;
  };
  struct Glyph {
    uint32_t id = 0;
    uint32_t run = 0;
    Vec2 place;           // on the base line
    bool isWide = false;  // fills a whole square, as Japanese signs do
  };

  TextLayout() = default;
  TextLayout(const MarkedText& text, const TextStyle& style, float spacing = 0);

  /// What it needs when no line may be longer than this; 0: no limit.
  Vec2 Measure(float width = 0) const;
  /// A room without width or height sets no limit that way.
  void Place(const Box& room, const TextFit& fit);

  // After Place:
  const std::vector<Glyph>& Glyphs() const { return glyphs; }
  const std::vector<Run>& Runs() const { return runs; }
  /// How far it was shrunk: 1 is the full size.
  float Scale() const { return scale; }
  int LineCount() const { return static_cast<int>(lines.size()); }
  /// The square of a character by its index in the plain text (UTF-16 units); past the last one, where the next
  /// would begin, without width.
  Box CharacterBox(int index) const;

 private:
  /// A glyph with what it takes from its line.
  struct Letter {
    enum class Kind : uint8_t { Sign, Space, LineEnd, Hidden };
    uint32_t glyph = 0;
    uint32_t run = 0;
    int index = 0;  // of the first unit that it stands for
    float advance = 0;
    Vec2 shift{};
    Kind kind = Kind::Sign;
    bool isWide = false;
    bool isFirst = true;    // of its character
    bool mayBegin = false;  // a line may begin with it
  };
  struct Line {
    size_t begin = 0, end = 0;  // letters
    size_t next = 0;            // where the next line begins: letters between are cut off
    float width = 0;
    float size = 0;       // of its largest letters
    bool isTorn = false;  // inside a word
    bool isCut = false;   // ends in "…"
  };

  // From text to letters:
  void AddPart(std::u16string_view text, const MarkedText::Part& part, const TextStyle& style);
  void AddLetters(std::u16string_view text, int begin, int end);
  void MarkLineBegins(std::u16string_view text);

  // From letters to lines:
  std::vector<Line> Break(float width) const;
  Line MakeLine(size_t begin, size_t end) const;
  float HeightOf(const std::vector<Line>& some) const;
  bool Fits(Vec2 limit, const std::vector<Line>& some, float atScale) const;
  void CutOff(Vec2 limit);
  void Shorten(Line& line, float width) const;
  void PlaceLine(const Line& line, Vec2 start);

  std::vector<Run> runs;  // the first one is the plain style
  std::vector<Letter> letters;
  Letter ellipsis;
  float pitch = 1;  // from line to line, as a share of the size
  float spacing = 0;

  std::vector<Line> lines;
  std::vector<Glyph> glyphs;
  std::vector<Box> boxes;
  float scale = 1;
};

}  // namespace engine
