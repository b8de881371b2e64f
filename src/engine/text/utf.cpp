/*
 * Converts between UTF-8 and UTF-16 by ICU and finds whole characters as a reader sees them.
 * CharacterEnds finds their ends in UTF-16; Characters walks through the UTF-8 source beside it
 * and cuts there, and CutToUtf16 adds up such pieces until its units are used up.
 */
#include "engine/text/utf.h"

#include <unicode/ubrk.h>
#include <unicode/uchar.h>
#include <unicode/unistr.h>
#include <unicode/utf16.h>
#include <unicode/utf8.h>

#include <algorithm>

namespace engine {

namespace {

constexpr char32_t firstCombining = 0x300;

/// Below the first combining sign every unit but a line end of two is a character of its own. Kana and kanji need
/// the full rules: a voicing mark may follow.
bool IsPlain(std::u16string_view text) {
  return std::all_of(text.begin(), text.end(),
                     [](char16_t unit) { return unit < firstCombining && unit != u'\r'; });
}

char32_t NextCodePoint(std::string_view utf8, size_t& at) {
  const auto* bytes = reinterpret_cast<const uint8_t*>(utf8.data());
  char32_t codePoint;
  U8_NEXT_OR_FFFD(bytes, at, utf8.size(), codePoint);
  return codePoint;
}

}  // namespace

std::u16string ToUtf16(std::string_view utf8) {
  const auto text = icu::UnicodeString::fromUTF8(utf8);
  return {text.getBuffer(), static_cast<size_t>(text.length())};
}

std::string ToUtf8(std::u16string_view utf16) {
  std::string utf8;
  // The first argument says that no zero needs to follow the text, as a view promises none.
  return icu::UnicodeString(false, utf16.data(), static_cast<int32_t>(utf16.size())).toUTF8String(utf8);
}

int Utf16Length(std::string_view utf8) { return static_cast<int>(ToUtf16(utf8).size()); }

std::string_view CutToUtf16(std::string_view utf8, int units) {
  size_t kept = 0;
  for (const std::string_view character : Characters(utf8)) {
    units -= Utf16Length(character);
    // A character that doesn't fit is left out whole: with 2 units, "a𠮷" keeps only a, since 𠮷
    // needs two.
    if (units < 0) break;
    kept += character.size();
  }
  return utf8.substr(0, kept);
}

std::vector<std::string_view> Characters(std::string_view utf8) {
  std::vector<std::string_view> characters;
  size_t start = 0, at = 0;
  int units = 0;
  // The ends count UTF-16 units, but the cuts are in bytes: 𠮷 moves units by 2 and at by 4. Both
  // walks have to read broken bytes alike, or the cuts would slip.
  for (const int end : CharacterEnds(ToUtf16(utf8))) {
    while (units < end) units += U16_LENGTH(NextCodePoint(utf8, at));
    characters.push_back(utf8.substr(start, at - start));
    start = at;
  }
  return characters;
}

bool IsBlank(std::string_view character) {
  constexpr char32_t emptyBraille = 0x2800;
  const auto isUnseen = [](char32_t sign) {
    const auto code = static_cast<UChar32>(sign);
    return u_isUWhiteSpace(code) || u_isISOControl(code) || sign == emptyBraille ||
           u_hasBinaryProperty(code, UCHAR_DEFAULT_IGNORABLE_CODE_POINT);
  };
  for (size_t at = 0; at < character.size();) {
    // One visible code point is enough to make it visible; an empty text counts as blank.
    if (!isUnseen(NextCodePoint(character, at))) return false;
  }
  return true;
}

std::vector<int> CharacterEnds(std::u16string_view text) {
  std::vector<int> ends;
  ends.reserve(text.size());
  if (IsPlain(text)) {
    for (int end = 1; end <= static_cast<int>(text.size()); ++end) ends.push_back(end);
    return ends;
  }
  UErrorCode status = U_ZERO_ERROR;
  static UBreakIterator* const breaks = ubrk_open(UBRK_CHARACTER, "ja", nullptr, 0, &status);
  ubrk_setText(breaks, text.data(), static_cast<int32_t>(text.size()), &status);
  // After setText the iterator stands at 0, so the first answer is the end of the first character,
  // and the last one is the length of the text.
  for (int end = ubrk_next(breaks); end != UBRK_DONE; end = ubrk_next(breaks)) ends.push_back(end);
  return ends;
}

}  // namespace engine
