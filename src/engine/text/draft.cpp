/*
 * Edits UTF-16 text around a caret and an anchor, which together span the selection. Typing and
 * erasing go through Replace, which ends in GoTo and so leaves the caret behind the new text with
 * nothing selected. Composed text stays outside content until EndComposing types it.
 */
#include "engine/text/draft.h"

#include <algorithm>

#include "engine/text/utf.h"

namespace engine {

std::string Draft::Text() const { return ToUtf8(content); }

void Draft::SetText(std::string_view utf8) {
  composing.clear();
  composingCaret = 0;
  content = ToUtf16(utf8);
  GoTo(static_cast<int>(content.size()));
}

void Draft::Type(std::string_view utf8) {
  // Clears the composed part but leaves the selection, since an empty text erases nothing. Without
  // this, the composed part would still be shown beside what is typed.
  Compose({}, 0);
  const Range range = Selection();
  std::u16string typed = ToUtf16(utf8);
  std::erase_if(typed, [this](char16_t unit) { return unit < u' ' && !(hasLines && unit == u'\n'); });
  if (limit > 0) {
    // What is selected will go, so its room counts as free: with a limit of 10, 8 units and 3 of
    // them selected, 5 can still come.
    const int kept = static_cast<int>(content.size()) - (range.end - range.begin);
    typed = ToUtf16(CutToUtf16(ToUtf8(typed), limit - kept));
  }
  Replace(range, typed);
}

void Draft::Compose(std::string_view utf8, int cursor) {
  if (!utf8.empty()) Replace(Selection(), {});
  composing = ToUtf16(utf8);
  composingCaret = 0;
  // The cursor counts characters, the caret UTF-16 units: a cursor of 2 behind characters of 2 and
  // 1 units gives 3.
  for (const std::string_view character : Characters(utf8)) {
    if (cursor-- > 0) composingCaret += Utf16Length(character);
  }
}

std::string Draft::EndComposing() {
  // Copied first, since Type clears composing.
  std::string word = ToUtf8(composing);
  if (!word.empty()) Type(word);
  return word;
}

void Draft::EraseBefore() { Replace(Selection().IsEmpty() ? Range{Before(), caret} : Selection(), {}); }
void Draft::EraseAfter() { Replace(Selection().IsEmpty() ? Range{caret, After()} : Selection(), {}); }

void Draft::GoBack() { GoTo(Selection().IsEmpty() ? Before() : Selection().begin); }
void Draft::GoOn() { GoTo(Selection().IsEmpty() ? After() : Selection().end); }

void Draft::GoToLineBegin() {
  const std::u16string_view before = std::u16string_view(content).substr(0, static_cast<size_t>(caret));
  GoTo(static_cast<int>(before.rfind(u'\n') + 1));  // none: 0
}

void Draft::GoToLineEnd() {
  GoTo(static_cast<int>(std::min(content.find(u'\n', static_cast<size_t>(caret)), content.size())));
}

void Draft::GoTo(int place) { caret = anchor = std::clamp(place, 0, static_cast<int>(content.size())); }

void Draft::SelectAll() {
  anchor = 0;
  caret = static_cast<int>(content.size());
}

std::string Draft::Selected() const {
  const Range range = Selection();
  return ToUtf8(std::u16string_view(content).substr(static_cast<size_t>(range.begin),
                                                    static_cast<size_t>(range.end - range.begin)));
}

std::string Draft::Shown() const {
  std::u16string shown = content;
  return ToUtf8(shown.insert(static_cast<size_t>(caret), composing));
}

Draft::Range Draft::Selection() const { return {std::min(caret, anchor), std::max(caret, anchor)}; }

void Draft::Replace(Range range, std::u16string_view typed) {
  content.replace(static_cast<size_t>(range.begin), static_cast<size_t>(range.end - range.begin), typed);
  GoTo(range.begin + static_cast<int>(typed.size()));
}

// With character ends 1, 3, 4 and the caret at 3, lower_bound finds the 3 and the end before it is
// 1. With the caret at 0 or 1 the answer is 0.
int Draft::Before() const {
  const auto ends = CharacterEnds(content);
  const auto here = std::lower_bound(ends.begin(), ends.end(), caret);
  return here == ends.begin() ? 0 : *(here - 1);
}

int Draft::After() const {
  const auto ends = CharacterEnds(content);
  const auto next = std::upper_bound(ends.begin(), ends.end(), caret);
  return next == ends.end() ? caret : *next;
}

}  // namespace engine
