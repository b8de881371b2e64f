#include "engine/text/layout.h"

#include <algorithm>
#include <limits>

namespace engine {
namespace {

/// Japanese signs stand in a square; its middle lies this far above the base line.
constexpr float squareMiddle = 0.38f;
/// Sums of lengths don't come out exactly.
constexpr float tolerance = 0.01f;

Vec2 LimitOf(const Box& room) {
  constexpr float none = std::numeric_limits<float>::infinity();
  return {room.Width() > 0 ? room.Width() : none, room.Height() > 0 ? room.Height() : none};
}

}  // namespace

Vec2 TextLayout::Measure(float width) const {
  const auto broken = Break(width);
  float widest = 0;
  for (const Line& line : broken) widest = std::max(widest, line.width);
  return {widest, HeightOf(broken)};
}

void TextLayout::Place(const Box& room, const TextFit& fit) {
  const float width = fit.wraps ? room.Width() : 0;
  const float full = runs.front().size;
  float size = full;
  lines = Break(width);
  while (fit.smallest > 0 && size > fit.smallest && !Fits(LimitOf(room), lines, size / full)) {
    size = std::max(size - 1, fit.smallest);
    lines = Break(width * full / size);
  }
  scale = size / full;
  if (fit.cutsOff) CutOff(LimitOf(room));

  const int column = static_cast<int>(fit.align) % 3, row = static_cast<int>(fit.align) / 3;
  const float height = HeightOf(lines) * scale;
  float top = room.top - (room.Height() - height) * static_cast<float>(row) / 2;
  glyphs.clear();
  for (const Line& line : lines) {
    const float lineHeight = line.size * pitch * scale;
    const float left = room.left + (room.Width() - line.width * scale) * static_cast<float>(column) / 2;
    PlaceLine(line, {left, top - lineHeight / 2 - squareMiddle * line.size * scale});
    top -= lineHeight;
  }
}

Box TextLayout::CharacterBox(int index) const {
  if (boxes.empty()) return {};
  return boxes[static_cast<size_t>(std::clamp(index, 0, static_cast<int>(boxes.size()) - 1))];
}

// ---------------------------------------------------------------- lines

std::vector<TextLayout::Line> TextLayout::Break(float width) const {
  std::vector<Line> broken;
  size_t begin = 0, chance = 0;
  float x = 0;
  for (size_t i = 0; i < letters.size();) {
    const Letter& letter = letters[i];
    if (letter.mayBegin) chance = i;
    const bool isOver = letter.kind == Letter::Kind::Sign && x + letter.advance - spacing > width + tolerance;
    if (width > 0 && isOver && letter.isFirst && i > begin) {
      const bool isTorn = chance == begin;
      const size_t end = isTorn ? i : chance;
      broken.push_back(MakeLine(begin, end));
      broken.back().isTorn = isTorn;
      begin = chance = i = end;
      x = 0;
      continue;
    }
    x += letter.advance;
    ++i;
    if (letter.kind == Letter::Kind::LineEnd) {
      broken.push_back(MakeLine(begin, i));
      begin = chance = i;
      x = 0;
    }
  }
  broken.push_back(MakeLine(begin, letters.size()));
  return broken;
}

/// Spaces before a line's own break take no room; those that somebody wrote before a line end or the end do.
TextLayout::Line TextLayout::MakeLine(size_t begin, size_t end) const {
  Line line{begin, end, end};
  size_t last = end;
  const bool isOwnBreak = end < letters.size() && (end == begin || letters[end - 1].kind != Letter::Kind::LineEnd);
  while (isOwnBreak && last > begin && letters[last - 1].kind == Letter::Kind::Space) --last;
  for (size_t i = begin; i < last; ++i) {
    line.width += letters[i].advance;
    const bool isSeen = letters[i].kind != Letter::Kind::LineEnd || last == begin + 1;
    if (isSeen) line.size = std::max(line.size, runs[letters[i].run].size);
  }
  if (line.width > 0) line.width -= spacing;
  if (line.size == 0) line.size = runs.front().size;
  return line;
}

float TextLayout::HeightOf(const std::vector<Line>& some) const {
  float height = 0;
  for (const Line& line : some) height += line.size * pitch;
  return height;
}

bool TextLayout::Fits(Vec2 limit, const std::vector<Line>& some, float atScale) const {
  const bool isNarrowEnough = std::all_of(some.begin(), some.end(), [&](const Line& line) {
    return !line.isTorn && line.width * atScale <= limit.x + tolerance;
  });
  return isNarrowEnough && HeightOf(some) * atScale <= limit.y + tolerance;
}

// ---------------------------------------------------------------- what finds no room

void TextLayout::CutOff(Vec2 limit) {
  const size_t count = lines.size();
  while (lines.size() > 1 && HeightOf(lines) * scale > limit.y + tolerance) lines.pop_back();
  const float width = limit.x / scale;
  for (Line& line : lines) {
    const bool isLastOfMore = &line == &lines.back() && lines.size() < count;
    if (isLastOfMore || line.width > width + tolerance) Shorten(line, width);
  }
  lines.back().next = letters.size();
}

void TextLayout::Shorten(Line& line, float width) const {
  float left = width - ellipsis.advance;
  size_t end = line.begin;
  while (end < line.end && letters[end].kind != Letter::Kind::LineEnd && letters[end].advance - spacing <= left) {
    left -= letters[end++].advance;
  }
  while (end > line.begin && end < line.end && !letters[end].isFirst) --end;
  line.end = end;
  line.width = width - left;
  line.isCut = true;
}

// ---------------------------------------------------------------- places

void TextLayout::PlaceLine(const Line& line, Vec2 start) {
  Vec2 pen = start;
  const auto square = [&](float left, float size) {
    return Box{left, pen.y + (squareMiddle - 0.5f) * size, pen.x, pen.y + (squareMiddle + 0.5f) * size};
  };
  float left = pen.x;
  for (size_t i = line.begin; i < line.next; ++i) {
    const Letter& letter = letters[i];
    const bool isShown = i < line.end;
    if (isShown && letter.kind == Letter::Kind::Sign) {
      glyphs.push_back({letter.glyph, letter.run, pen + letter.shift * scale, letter.isWide});
    }
    if (letter.isFirst) left = pen.x;
    if (isShown) pen.x += letter.advance * scale;
    const int after = i + 1 < letters.size() ? letters[i + 1].index : static_cast<int>(boxes.size()) - 1;
    std::fill(boxes.begin() + letter.index, boxes.begin() + after, square(left, runs[letter.run].size * scale));
  }
  left = pen.x;
  boxes.back() = square(left, line.size * scale);
  if (line.isCut) glyphs.push_back({ellipsis.glyph, ellipsis.run, pen, ellipsis.isWide});
}

}  // namespace engine
