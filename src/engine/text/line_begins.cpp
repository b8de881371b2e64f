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

/// ICU's dictionary takes the kana of many verbs apart, くだ・さい. Its phrase begins where the signs show it as
/// well: kana begin one after a particle or a stop, and never what a kanji or a bracket needs to go on.
bool IsPlausible(std::u16string_view text, size_t begin, size_t at) {
  const char16_t before = text[at - 1], after = text[at];
  const bool isAfterOneSign = at - begin == 1;
  if (IsHiragana(after)) {
    if (IsOneOf(u"、。！？…　 ", before)) return true;
    const bool isVerbEnd = before == u'で' && IsOneOf(u"すしょ", after);
    return IsOneOf(u"てがのはをにでとも", before) && !isAfterOneSign && !isVerbEnd;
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
    if (begins[at] == LineBegin::Never || !IsPlausible(text, begin, at)) return;
    begins[at] = LineBegin::AtPhrase;
    begin = at;
  });
  return begins;
}

}  // namespace engine
