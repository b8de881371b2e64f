/*
 * Makes the letters of a TextLayout, with their runs, from marked text, before lines are broken.
 * The constructor sends each part through AddPart, which looks for a font for each character and
 * has AddLetters shape every stretch of one font with HarfBuzz. MarkLetters then numbers the
 * characters and notes where lines may begin; only after it does AddReading shape the readings, by
 * the same way but into lists of their own. The last entry of runs is shared state: new letters
 * belong to it, so a run must be added before its letters are.
 */
#include <hb.h>
#include <unicode/uchar.h>
#include <unicode/utf16.h>

#include <algorithm>
#include <iterator>
#include <memory>

#include "engine/text/fonts.h"
#include "engine/text/layout.h"

namespace engine {
namespace {

/// Joined letters would have no place of their own for a caret or for spacing.
constexpr hb_feature_t features[] = {{HB_TAG('l', 'i', 'g', 'a'), 0, 0, HB_FEATURE_GLOBAL_END},
                                     {HB_TAG('c', 'l', 'i', 'g'), 0, 0, HB_FEATURE_GLOBAL_END}};

// One buffer serves all calls, so AddLetters empties it first, and two threads must not shape at
// the same time.
hb_buffer_t* Buffer() {
  static const std::unique_ptr<hb_buffer_t, decltype(&hb_buffer_destroy)> buffer(hb_buffer_create(),
                                                                                 hb_buffer_destroy);
  return buffer.get();
}

hb_language_t Japanese() {
  static const hb_language_t language = hb_language_from_string("ja", -1);
  return language;
}

constexpr int boldWeight = 700;
/// A reading's size as a share of its word's: 22 over 35.
constexpr float readingSize = 0.63f;

bool IsSpace(char16_t unit) { return unit == u' ' || unit == u'\u3000'; }

/// Marks and joiners stay in the font of what they belong to.
bool StaysInFont(char32_t character) {
  const auto point = static_cast<UChar32>(character);
  return u_hasBinaryProperty(point, UCHAR_GRAPHEME_EXTEND) ||
         u_hasBinaryProperty(point, UCHAR_DEFAULT_IGNORABLE_CODE_POINT);
}

}  // namespace

TextLayout::TextLayout(const MarkedText& text, const TextStyle& style, float letterSpacing)
    : spacing(letterSpacing) {
  const Font& font = Fonts::Get().Find(style.face, style.weight);
  // The style gives its line height as a length, pitch is a share: 42 over a size of 28 is 1.5.
  pitch = style.lineHeight > 0 ? style.lineHeight / style.size : font.LineHeight();
  runs.push_back({&font, style.size, {}});
  // The ellipsis is shaped like any text and then taken out of letters again. This has to come
  // before the parts, while the plain style is the last run.
  AddLetters(u"…", 0, 1);
  ellipsis = letters.front();
  letters.clear();

  letters.reserve(text.plain.size());
  for (const auto& part : text.parts) AddPart(text.plain, part, style);
  MarkLetters(text);
  for (const auto& reading : text.readings) AddReading(reading, style);
  boxes.resize(text.plain.size() + 1);
}

/// Cuts it where the font changes, and where there is nothing to draw.
void TextLayout::AddPart(std::u16string_view text, const MarkedText::Part& part, const TextStyle& style) {
  // A style that is heavier than bold already keeps its weight.
  const int weight = part.isBold ? std::max(style.weight, boldWeight) : style.weight;
  Run run{&Fonts::Get().Find(style.face, weight), part.size.value_or(style.size), part.color};
  runs.push_back(run);
  int begin = part.begin;
  const auto finish = [&](int end) {
    if (begin < end) AddLetters(text, begin, end);
    begin = end;
  };
  for (int at = part.begin; at < part.end;) {
    const int here = at;
    char32_t character;
    U16_NEXT(text.data(), at, part.end, character);
    const bool isSilent = character < u' ';
    const Font* font =
        isSilent || StaysInFont(character) ? run.font : &Fonts::Get().FindFor(character, style.face, weight);
    if (font != run.font) {
      // Old letters have to be shaped before the new run is added, as AddLetters takes the last
      // one. If あ needs another font than A, "Aあ" gives A in the first run, then a new run that
      // waits for あ until the next change or the end.
      finish(here);
      run.font = font;
      runs.push_back(run);
    }
    if (!isSilent) continue;
    finish(here);
    Letter letter{.run = static_cast<uint32_t>(runs.size() - 1), .index = here};
    // Other control signs, as a tab, become letters without advance, so they still count as
    // characters.
    letter.kind = character == u'\n' ? Letter::Kind::LineEnd : Letter::Kind::Hidden;
    letters.push_back(letter);
    begin = at;
  }
  finish(part.end);
}

/// All of it in the last run.
void TextLayout::AddLetters(std::u16string_view text, int begin, int end) {
  const Run& run = runs.back();
  hb_buffer_t* buffer = Buffer();
  hb_buffer_clear_contents(buffer);
  // HarfBuzz gets the whole text and the range in it: so it sees the neighbours, and its clusters
  // are places in the whole text, which Letter::index needs.
  hb_buffer_add_utf16(buffer, reinterpret_cast<const uint16_t*>(text.data()), static_cast<int>(text.size()),
                      static_cast<unsigned>(begin), end - begin);
  // The guess is there for the script; direction and language are set over it. Left to right,
  // clusters rise from glyph to glyph, and AddReading relies on that when it looks for a word.
  hb_buffer_guess_segment_properties(buffer);
  hb_buffer_set_direction(buffer, HB_DIRECTION_LTR);
  hb_buffer_set_language(buffer, Japanese());
  hb_shape(run.font->Shaper(), buffer, features, std::size(features));

  unsigned count = 0;
  const hb_glyph_info_t* infos = hb_buffer_get_glyph_infos(buffer, &count);
  const hb_glyph_position_t* positions = hb_buffer_get_glyph_positions(buffer, nullptr);
  // From the font's units to those of the layout: at 1000 units per size and size 30, an advance
  // of 500 becomes 15.
  const float unit = run.size / run.font->UnitsPerSize();
  for (unsigned i = 0; i < count; ++i) {
    const hb_glyph_position_t& position = positions[i];
    Letter letter{infos[i].codepoint, static_cast<uint32_t>(runs.size() - 1), static_cast<int>(infos[i].cluster)};
    // Japanese signs are set square by square; only narrow letters move closer together.
    const hb_position_t own = hb_font_get_glyph_h_advance(run.font->Shaper(), letter.glyph);
    letter.isWide = static_cast<float>(own) == run.font->UnitsPerSize();
    letter.advance = static_cast<float>(letter.isWide ? own : position.x_advance) * unit;
    letter.shift = Vec2{static_cast<float>(position.x_offset), static_cast<float>(position.y_offset)} * unit;
    letter.isFirst = i == 0 || infos[i].cluster != infos[i - 1].cluster;
    const bool isLast = i + 1 == count || infos[i].cluster != infos[i + 1].cluster;
    // A character of several glyphs gets the spacing once, behind its last one.
    if (isLast) letter.advance += spacing;
    if (IsSpace(text[infos[i].cluster])) letter.kind = Letter::Kind::Space;
    letters.push_back(letter);
  }
}

/// Its letters wait beside the text's own until a line takes them.
void TextLayout::AddReading(const MarkedText::Reading& reading, const TextStyle& style) {
  const auto isWord = [&](const Letter& letter) { return letter.index >= reading.begin; };
  const auto word = std::find_if(letters.begin(), letters.end(), isWord);
  if (word == letters.end()) return;
  const MarkedText::Part part{
      .end = static_cast<int>(reading.signs.size()), .color = {}, .size = runs[word->run].size * readingSize};
  Reading made{reading.begin, reading.end, {}};
  // AddPart appends to the member, so the text's letters step aside meanwhile. The indices of the
  // new ones count within the reading, not within the plain text.
  letters.swap(made.letters);
  AddPart(reading.signs, part, style);
  letters.swap(made.letters);
  readings.push_back(std::move(made));
}

void TextLayout::MarkLetters(const MarkedText& text) {
  std::vector<LineBegin> begins = FindLineBegins(text.plain);
  for (const auto& [begin, end, signs] : text.readings) {
    // The first place is spared, as a line may still begin with the word itself: for a word from 4
    // to 7 only 5 and 6 are closed.
    std::fill(begins.begin() + begin + 1, begins.begin() + end, LineBegin::Never);  // such a word stays whole
  }
  int sign = -1;
  for (Letter& letter : letters) {
    // Further glyphs of a character keep Never and share its number, so no line begins inside it.
    if (letter.isFirst) letter.lineBegin = begins[static_cast<size_t>(letter.index)], ++sign;
    letter.sign = sign;
  }
}

}  // namespace engine
