#pragma once

#include <cstdint>
#include <limits>
#include <optional>
#include <string_view>
#include <vector>

#include "engine/base/geometry.h"
#include "engine/scene/style.h"
#include "engine/text/line_begins.h"
#include "engine/text/markup.h"

namespace engine {

class Font;

/// How text fills its rectangle.
struct TextFit {
  Vec2 align{0, 1};  // where it stands there: left and low are 0
  bool wraps = false;
  bool cutsOff = false;  // what finds no room becomes "…"; else it stands out of the rectangle
  float smallest = 0;    // the size down to which it may shrink to find room; 0: it never does
  /// Breaks lines between phrases and avoids a nearly empty last line. Off for text fields: words would jump while
  /// one types.
  bool keepsPhrases = true;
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
    int sign = 0;         // the character with which it appears: a reading appears with its word
  };

  TextLayout() = default;
  TextLayout(const MarkedText& text, const TextStyle& style, float spacing = 0);

  /// What it needs when no line may be longer than this; 0: no limit.
  Vec2 Measure(float width = 0, bool keepsPhrases = true) const;
  /// A room without width or height sets no limit that way.
  void Place(const Box& room, const TextFit& fit);

  // After Place:
  const std::vector<Glyph>& Glyphs() const { return glyphs; }
  const std::vector<Run>& Runs() const { return runs; }
  /// How far it was shrunk: 1 is the full size.
  float Scale() const { return scale; }
  int LineCount() const { return static_cast<int>(lines.size()); }
  /// The number of whole characters as a reader sees them, with spaces and line ends.
  int SignCount() const { return letters.empty() ? 0 : letters.back().sign + 1; }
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
    int sign = 0;
    float advance = 0;
    Vec2 shift{};
    Kind kind = Kind::Sign;
    bool isWide = false;
    bool isFirst = true;  // of its character
    LineBegin lineBegin = LineBegin::Never;
  };
  struct Line {
    size_t begin = 0, end = 0;  // letters
    size_t next = 0;            // where the next line begins: letters between are cut off
    float width = 0;
    float size = 0;       // of its largest letters
    bool isTorn = false;  // inside a word
    bool isCut = false;   // ends in "…"
  };
  /// A word's reading, or the part of it that stands in one line.
  struct Reading {
    int begin = 0, end = 0;  // of the word
    std::vector<Letter> letters;
    float left = 0, width = 0;
  };

  // From text to letters:
  void AddPart(std::u16string_view text, const MarkedText::Part& part, const TextStyle& style);
  void AddLetters(std::u16string_view text, int begin, int end);
  void AddReading(const MarkedText::Reading& reading, const TextStyle& style);
  void MarkLetters(const MarkedText& text);

  // From letters to lines:
  /// Phrases stay whole while no line loses more than this for it; 0: each line takes all that it can.
  std::vector<Line> Break(float width, float loss = std::numeric_limits<float>::infinity()) const;
  std::vector<Line> BreakInto(Vec2 limit) const;
  size_t FindBreak(size_t begin, size_t over, float width, float loss) const;
  void FillLastLine(Line& before, Line& last, float width) const;
  Line MakeLine(size_t begin, size_t end) const;
  float HeightOf(const std::vector<Line>& some) const;
  bool Fits(Vec2 limit, const std::vector<Line>& some, float atScale) const;
  void CutOff(Vec2 limit);
  void Shorten(Line& line, float width) const;
  void PlaceLine(const Line& line, Vec2 start);
  void PlaceReadings(const Line& line, const Box& room);
  Reading ShareOf(const Reading& whole, int begin, int end) const;
  void PlaceReading(const Reading& reading);

  std::vector<Run> runs;  // the first one is the plain style
  std::vector<Letter> letters;
  std::vector<Reading> readings;
  Letter ellipsis;
  float pitch = 1;  // from line to line, as a share of the size
  float spacing = 0;

  std::vector<Line> lines;
  std::vector<Glyph> glyphs;
  std::vector<Box> boxes;
  float scale = 1;
};

}  // namespace engine
