/*
 * Turns tagged UTF-8 text into plain UTF-16 text with parts that carry colour, size and weight.
 * ReadMarkup first collects the known tags and pairs them, then walks them in source order and
 * hands the text between them to AddPart, along with the tags open there. PutIn and TakeReadings
 * edit the plain text afterwards through MarkedText::Replace, which moves the places of parts and
 * readings along, so that these still point at the same words.
 */
#include "engine/text/markup.h"

#include <algorithm>
#include <array>
#include <charconv>

#include "engine/text/utf.h"

namespace engine {
namespace {

constexpr std::array<std::string_view, 3> kinds{"color", "size", "b"};
// Places in kinds, so both lines must change together. ReadTag takes kinds.size() for an unknown
// name.
constexpr size_t colorKind = 0, sizeKind = 1, boldKind = 2;
constexpr float largestSize = 500;

struct Tag {
  size_t kind = 0;
  size_t begin = 0, end = 0;  // in the source, with its brackets
  bool isClosing = false;
  int partner = -1;
  Color color{};
  float size = 0;
};

bool ReadValue(Tag& tag, std::string_view value, const ColorReader& readColor) {
  if (value.size() > 1 && value.front() == '"' && value.back() == '"') value = value.substr(1, value.size() - 2);
  if (tag.kind == colorKind) return readColor(value, tag.color);
  const char* end = value.data() + value.size();
  // The number has to reach to the last sign of the value: 40px and 1e2 make no tag and stay text.
  const auto result = std::from_chars(value.data(), end, tag.size, std::chars_format::fixed);
  return result.ec == std::errc() && result.ptr == end && tag.size > 0 && tag.size <= largestSize;
}

/// Answers whether a tag that we know stands at this bracket.
bool ReadTag(std::string_view source, size_t begin, const ColorReader& readColor, Tag& tag) {
  // The nearest bracket of either kind decides: when another "<" comes before a ">", the first one
  // is text, and FindTags tries again at the second.
  const size_t end = source.find_first_of("<>", begin + 1);
  if (end == std::string_view::npos || source[end] == '<') return false;
  tag = {.begin = begin, .end = end + 1};
  std::string_view inside = source.substr(begin + 1, end - begin - 1);
  tag.isClosing = inside.starts_with('/');
  if (tag.isClosing) inside.remove_prefix(1);
  const std::string_view name = inside.substr(0, inside.find('='));
  while (tag.kind < kinds.size() && kinds[tag.kind] != name) ++tag.kind;
  if (tag.kind == kinds.size()) return false;
  const bool hasValue = name.size() < inside.size();
  if (tag.isClosing || tag.kind == boldKind) return !hasValue;
  return hasValue && ReadValue(tag, inside.substr(name.size() + 1), readColor);
}

/// A closing tag belongs to the last open one of its kind.
void Pair(std::vector<Tag>& tags) {
  // A stack for each kind lets pairs of different kinds cross. Of two opening b tags before one
  // closing tag, the second gets the partner; the first keeps -1 and stays visible.
  std::array<std::vector<int>, kinds.size()> open;
  for (int i = 0; i < static_cast<int>(tags.size()); ++i) {
    Tag& tag = tags[static_cast<size_t>(i)];
    auto& sameKind = open[tag.kind];
    if (!tag.isClosing) {
      sameKind.push_back(i);
    } else if (!sameKind.empty()) {
      tag.partner = sameKind.back();
      tags[static_cast<size_t>(tag.partner)].partner = i;
      sameKind.pop_back();
    }
  }
}

std::vector<Tag> FindTags(std::string_view source, const ColorReader& readColor) {
  std::vector<Tag> tags;
  Tag tag;
  for (size_t at = source.find('<'); at != std::string_view::npos; at = source.find('<', at)) {
    const bool isTag = ReadTag(source, at, readColor, tag);
    if (isTag) tags.push_back(tag);
    at = isTag ? tag.end : at + 1;
  }
  Pair(tags);
  return tags;
}

void AddPart(MarkedText& marked, std::string_view text, const std::vector<const Tag*>& open) {
  if (text.empty()) return;
  MarkedText::Part part;
  part.begin = static_cast<int>(marked.plain.size());
  marked.plain += ToUtf16(text);
  part.end = static_cast<int>(marked.plain.size());
  // These stand in the order in which they were opened, so the inner tag wins: size 20 within size
  // 40 gives 20, and behind its end 40 again.
  for (const Tag* tag : open) {
    if (tag->kind == colorKind) part.color = tag->color;
    if (tag->kind == sizeKind) part.size = tag->size;
    if (tag->kind == boldKind) part.isBold = true;
  }
  marked.parts.push_back(part);
}

}  // namespace

void MarkedText::PutIn(std::string_view sign, std::string_view words) {
  const std::u16string wanted = ToUtf16(sign), next = ToUtf16(words);
  // An empty sign would be found at every place, and the loop would have no end.
  if (wanted.empty()) return;
  for (size_t at = plain.find(wanted); at != plain.npos; at = plain.find(wanted, at + next.size())) {
    Replace(at, at + wanted.size(), next);
  }
}

void MarkedText::Replace(size_t begin, size_t end, std::u16string_view next) {
  plain.replace(begin, end - begin, next);
  const int from = static_cast<int>(begin), to = static_cast<int>(end), length = static_cast<int>(next.size());
  const auto follow = [=](auto& some) {
    for (auto& each : some) {
      for (int* place : {&each.begin, &each.end}) {
        // With "Ann" for "{user}" in "a{user}b", from is 1, to is 7 and length is 3: place 8
        // becomes 5, place 7 becomes 4, and a place inside, as 3, becomes 4 too. A part that ended
        // inside thus takes all the new words, and the next one begins behind them.
        if (*place > from) *place = from + length + std::max(*place - to, 0);
      }
    }
    std::erase_if(some, [](const auto& each) { return each.begin == each.end; });
  };
  follow(parts);
  follow(readings);
}

MarkedText ReadMarkup(std::string_view text, const ColorReader& readColor) {
  const std::vector<Tag> tags = FindTags(text, readColor);
  MarkedText marked;
  std::vector<const Tag*> open;
  size_t from = 0;
  for (const Tag& tag : tags) {
    // from stays where it is, so the signs of a tag without a partner come out as text.
    if (tag.partner < 0) continue;
    AddPart(marked, text.substr(from, tag.begin - from), open);
    from = tag.end;
    if (tag.isClosing) {
      std::erase(open, &tags[static_cast<size_t>(tag.partner)]);
    } else {
      open.push_back(&tag);
    }
  }
  AddPart(marked, text.substr(from), open);
  return marked;
}

MarkedText PlainText(std::string_view text) {
  MarkedText marked;
  AddPart(marked, text, {});
  return marked;
}

void TakeReadings(MarkedText& text) {
  const std::u16string& plain = text.plain;
  for (size_t open = plain.find(u'{'); open != plain.npos;) {
    const size_t close = plain.find_first_of(u"{}\n", open + 1);
    if (close == plain.npos) return;
    const size_t colon = plain.find_first_of(u":{}\n", open + 1);
    const bool isWhole = plain[close] == u'}' && colon > open + 1 && colon + 1 < close;
    if (isWhole) {
      std::u16string signs = plain.substr(colon + 1, close - colon - 1);
      // In {便箋:びんせん} open is 0, colon 3 and close 8. The signs are copied before they are cut out,
      // and the back goes first so that open still holds. Without its brace the word then stands
      // at 0 to 2, which is colon - 1.
      text.Replace(colon, close + 1, {});
      text.Replace(open, open + 1, {});
      text.readings.push_back({static_cast<int>(open), static_cast<int>(colon) - 1, std::move(signs)});
    }
    open = plain.find(u'{', isWhole ? colon - 1 : open + 1);
  }
}

}  // namespace engine
