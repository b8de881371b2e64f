#include "engine/text/line_begins.h"

#include <unicode/ubrk.h>

#include <algorithm>

namespace engine {
namespace {

bool IsHiragana(char16_t unit) { return unit >= u'ぁ' && unit <= u'ゟ'; }
bool IsKanji(char16_t unit) { return (unit >= u'㐀' && unit <= u'鿿') || unit == u'々'; }
bool IsOneOf(std::u16string_view some, char16_t unit) { return some.find(unit) != some.npos; }

/// The places that ICU finds, in order.
template <class Action>
void EachBreak(UBreakIterator* breaks, std::u16string_view text, Action&& action) {
  UErrorCode status = U_ZERO_ERROR;
  ubrk_setText(breaks, text.data(), static_cast<int32_t>(text.size()), &status);
  ubrk_first(breaks);
  for (int at = ubrk_next(breaks); at != UBRK_DONE && at < static_cast<int>(text.size()); at = ubrk_next(breaks)) {
    action(static_cast<size_t>(at));
  }
}

constexpr std::u16string_view particles = u"てがのはをにでとも";
constexpr std::u16string_view copulas[] = {u"だ", u"です", u"では", u"じゃ", u"なん"};

/// ICU ends a phrase with the first sign of the next one, 時計がと・まる: nothing but a new word follows が or は
/// so.
size_t BeginOfWord(std::u16string_view text, size_t begin, size_t at) {
  if (!IsHiragana(text[at])) return at;
  while (at > begin + 2 && IsOneOf(u"がは", text[at - 2]) && IsOneOf(particles, text[at - 1])) --at;
  return at;
}

/// Two whole words at least: 表示・速度, but not 時計・屋 or 三十・枚.
bool IsBetweenWords(std::u16string_view text, size_t at) {
  const bool isLong = at >= 2 && at + 1 < text.size() && IsKanji(text[at - 2]) && IsKanji(text[at + 1]);
  return isLong && !IsOneOf(u"〇一二三四五六七八九十百千万何数第", text[at - 1]);
}

/// 再度・お試しください
bool IsPoliteWord(std::u16string_view text, size_t at) {
  const bool isOne = IsOneOf(u"おご", text[at]) && at + 1 < text.size() && IsKanji(text[at + 1]);
  return isOne && at > 0 && !IsHiragana(text[at - 1]);
}

/// What looks like a particle belongs to a word that goes on: で・す, 待って・たんだ, さが・した, 親方の・なんだ.
bool IsWithinWord(std::u16string_view text, size_t at) {
  const char16_t before = text[at - 1], after = text[at];
  if (IsOneOf(u"がぞん", after)) return true;
  if (before == u'で') return IsOneOf(u"すしょ", after);
  if (before == u'て') return IsOneOf(u"たてはも", after);
  if (before == u'が') return IsOneOf(u"さしすせそ", after) && at >= 2 && IsHiragana(text[at - 2]);
  const std::u16string_view rest = text.substr(at);
  const auto goesOn = [&](std::u16string_view end) { return rest.starts_with(end); };
  return IsOneOf(u"のも", before) && std::ranges::any_of(copulas, goesOn);
}

/// ICU's dictionary takes the kana of many verbs apart, くだ・さい. Its phrase begins where the signs show it as
/// well: kana begin one after a particle or a stop, and never what a kanji or a bracket needs to go on.
bool IsPlausible(std::u16string_view text, size_t begin, size_t at) {
  const char16_t before = text[at - 1], after = text[at];
  const bool isAfterOneSign = at - begin == 1;
  if (IsHiragana(after)) {
    if (IsOneOf(u"、。！？…　 ", before)) return true;
    return IsOneOf(particles, before) && !isAfterOneSign && !IsWithinWord(text, at);
  }
  if (isAfterOneSign ? IsOneOf(u"おご", before) : IsPoliteWord(text, at - 1)) return false;
  return !IsKanji(after) || !IsKanji(before) || IsBetweenWords(text, at);
}

}  // namespace

std::vector<LineBegin> FindLineBegins(std::u16string_view text) {
  UErrorCode status = U_ZERO_ERROR;
  // Strict: small kana and the long-vowel sign don't begin a line either.
  static UBreakIterator* const signs = ubrk_open(UBRK_LINE, "ja@lb=strict", nullptr, 0, &status);
  static UBreakIterator* const phrases = ubrk_open(UBRK_LINE, "ja@lb=strict;lw=phrase", nullptr, 0, &status);
  std::vector<LineBegin> begins(text.size(), LineBegin::Never);
  EachBreak(signs, text, [&](size_t at) {
    // Nothing but a particle is written を.
    const bool isSure = text[at - 1] == u'を' || IsPoliteWord(text, at);
    begins[at] = isSure ? LineBegin::AtPhrase : LineBegin::InPhrase;
  });
  size_t begin = 0;
  EachBreak(phrases, text, [&](size_t at) {
    for (size_t i = begin + 1; i < at; ++i) {
      if (begins[i] == LineBegin::AtPhrase) begin = i;
    }
    const size_t word = BeginOfWord(text, begin, at);
    if (begins[word] == LineBegin::Never || (word == at && !IsPlausible(text, begin, at))) return;
    at = word;
    begins[at] = LineBegin::AtPhrase;
    begin = at;
  });
  return begins;
}

}  // namespace engine
