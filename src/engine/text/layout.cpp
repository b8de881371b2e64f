/*
 * Breaks letters into lines, fits them into a room and works out the place of each glyph and the
 * box of each character. Place breaks at the full size, shrinks while the lines don't fit, cuts
 * off the rest if asked to, and then lets PlaceLine and PlaceReadings fill glyphs and boxes.
 * Lengths in letters and lines are those at full size, and scale turns them into the room's
 * measure. There must be at least one run and one box, since the first run and the last box are
 * used unchecked.
 */
#include "engine/text/layout.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace engine {
namespace {

/// Japanese signs stand in a square; its middle lies this far above the base line.
constexpr float squareMiddle = 0.38f;
/// From the middle of a word to that of its reading, as a share of the word's size.
constexpr float readingRise = 0.8f;
/// Sums of lengths don't come out exactly.
constexpr float tolerance = 0.01f;

// A side of 0 or less sets no limit.
Vec2 LimitOf(const Box& room) {
  constexpr float none = std::numeric_limits<float>::infinity();
  return {room.Width() > 0 ? room.Width() : none, room.Height() > 0 ? room.Height() : none};
}

}  // namespace

Vec2 TextLayout::Measure(float width, bool keepsPhrases) const {
  const auto broken = keepsPhrases ? Break(width) : Break(width, 0);
  float widest = 0;
  for (const Line& line : broken) widest = std::max(widest, line.width);
  return {widest, HeightOf(broken)};
}

void TextLayout::Place(const Box& room, const TextFit& fit) {
  const Vec2 limit = LimitOf(room);
  const float full = runs.front().size;
  float size = full;
  const auto breakAtSize = [&] {
    scale = size / full;
    // Smaller type makes the room wider for the breaks: 200 at size 18 instead of 24 counts as
    // 266.7. A width of 0 turns breaking off.
    const float width = fit.wraps ? room.Width() / scale : 0;
    lines = fit.keepsPhrases && width > 0 ? BreakInto({width, limit.y / scale}) : Break(width, 0);
  };
  breakAtSize();
  // From 24 with a smallest of 18.5 this tries 23, 22 and so on to 19, then 18.5, and keeps that
  // even if it doesn't fit. A smallest of 0 means no shrinking.
  while (fit.smallest > 0 && size > fit.smallest && !Fits(limit, lines, scale)) {
    size = std::max(size - 1, fit.smallest);
    breakAtSize();
  }
  if (fit.cutsOff) CutOff(limit);

  const float height = HeightOf(lines) * scale;
  // An alignment of 1 is the top and 0 the bottom: text 60 high in a room of 100 leaves 20 above
  // it at 0.5.
  float top = room.top - (room.Height() - height) * (1 - fit.align.y);
  glyphs.clear();
  for (const Line& line : lines) {
    const float lineHeight = line.size * pitch * scale;
    const float left = room.left + (room.Width() - line.width * scale) * fit.align.x;
    // The base line is set so that the squares' middle meets the line's middle: at scale 1, size
    // 20 and a pitch of 1.5 put it 15 + 7.6 = 22.6 below the line's top.
    PlaceLine(line, {left, top - lineHeight / 2 - squareMiddle * line.size * scale});
    if (!readings.empty()) PlaceReadings(line, room);
    top -= lineHeight;
  }
  const auto comesBefore = [](const Glyph& a, const Glyph& b) { return a.sign < b.sign; };
  // Readings are added after their whole line. The sort moves them to their word's first sign, and
  // being stable it keeps them behind that sign's own glyphs.
  if (!readings.empty()) std::stable_sort(glyphs.begin(), glyphs.end(), comesBefore);
}

Box TextLayout::CharacterBox(int index) const {
  if (boxes.empty()) return {};
  return boxes[static_cast<size_t>(std::clamp(index, 0, static_cast<int>(boxes.size()) - 1))];
}

// ---------------------------------------------------------------- lines

/// Phrases are only torn for it when it is too high otherwise, and no more than needed.
std::vector<TextLayout::Line> TextLayout::BreakInto(Vec2 limit) const {
  std::vector<Line> best = Break(limit.x);
  // For a width of 320 and type of 24 the losses tried are 160, 80 and 40. A smaller loss allows
  // less empty room at a line's end and so tears more phrases; the loop stops once the height
  // fits.
  for (float loss = limit.x / 2; loss > runs.front().size && HeightOf(best) > limit.y + tolerance; loss /= 2) {
    std::vector<Line> tighter = Break(limit.x, loss);
    if (tighter.size() < best.size()) best = std::move(tighter);
  }
  return best;
}

std::vector<TextLayout::Line> TextLayout::Break(float width, float loss) const {
  std::vector<Line> broken;
  size_t begin = 0, paragraph = 0;  // its first line
  float x = 0;
  const auto finishParagraph = [&](size_t end) {
    broken.push_back(MakeLine(begin, end));
    if (loss > 0 && broken.size() > paragraph + 1) FillLastLine(*(broken.end() - 2), broken.back(), width);
    paragraph = broken.size();
    begin = end;
    x = 0;
  };
  for (size_t i = 0; i < letters.size();) {
    const Letter& letter = letters[i];
    // The spacing after a line's last sign doesn't count. Spaces and line ends never start a new
    // line, so they may reach over the edge.
    const bool isOver = letter.kind == Letter::Kind::Sign && x + letter.advance - spacing > width + tolerance;
    // Each line keeps at least one letter, even when a single sign is wider than the room;
    // otherwise the loop would never get on. Breaks wait for a first letter, so that a character
    // of several letters isn't split here.
    if (width > 0 && isOver && letter.isFirst && i > begin) {
      const size_t end = FindBreak(begin, i, width, loss);
      broken.push_back(MakeLine(begin, end));
      broken.back().isTorn = letters[end].lineBegin == LineBegin::Never;
      begin = i = end;
      x = 0;
      continue;
    }
    x += letter.advance;
    ++i;
    if (letter.kind == Letter::Kind::LineEnd) finishParagraph(i);
  }
  // Also runs without any letters, so there is at least one line, and text that closes with a line
  // end gets an empty line after it.
  finishParagraph(letters.size());
  return broken;
}

/// Where the next line begins when this letter no longer fits.
size_t TextLayout::FindBreak(size_t begin, size_t over, float width, float loss) const {
  // Goes back from the letter that is over to the nearest one that may begin a line in the wanted
  // way. Arriving at begin means there is none.
  const auto last = [&](LineBegin wanted) {
    size_t at = over;
    while (at > begin && letters[at].lineBegin < wanted) --at;
    return at;
  };
  const size_t phrase = last(LineBegin::AtPhrase), sign = last(LineBegin::InPhrase);
  if (sign == begin) return over;
  if (phrase == begin) return sign;
  // This becomes the gap that a break before the phrase would leave. At a width of 200 with 120
  // taken it is 80: a loss of 100 moves the phrase down whole, a loss of 50 tears it.
  float left = width, length = 0;
  for (size_t i = begin; i < phrase; ++i) left -= letters[i].advance;
  for (size_t i = phrase; i == phrase || (i < letters.size() && letters[i].lineBegin != LineBegin::AtPhrase); ++i) {
    if (letters[i].kind != Letter::Kind::Sign) break;
    length += letters[i].advance;
  }
  // A phrase longer than a line gets torn in any case, so no more than half a line is left empty
  // for it.
  const bool isTornAnyway = length - spacing > width + tolerance;
  return left > (isTornAnyway ? std::min(loss, width / 2) : loss) ? sign : phrase;
}

/// One or two signs look lost in a line of their own: the line before gives some of its own.
void TextLayout::FillLastLine(Line& before, Line& last, float width) const {
  // With type of 20 the least is 50: two square signs (40) are too few, three (60) are enough.
  const float least = 2.5f * last.size;
  if (last.width == 0 || last.width >= least) return;
  for (const LineBegin wanted : {LineBegin::AtPhrase, LineBegin::InPhrase}) {
    float moved = last.width;
    for (size_t at = last.begin - 1; at > before.begin; --at) {
      moved += letters[at].advance;
      if (moved > width + tolerance) break;
      // Inside a phrase the line is only torn if the line before keeps at least the same least
      // width.
      const bool isTornForLittle = wanted == LineBegin::InPhrase && before.width - (moved - last.width) < least;
      if (isTornForLittle || letters[at].lineBegin < wanted || moved < least) continue;
      before = MakeLine(before.begin, at);
      last = MakeLine(at, last.end);
      return;
    }
  }
}

/// Spaces before a line's own break take no room; those that somebody wrote before a line end or the end do.
TextLayout::Line TextLayout::MakeLine(size_t begin, size_t end) const {
  Line line{begin, end, end};
  size_t last = end;
  const bool isOwnBreak = end < letters.size() && (end == begin || letters[end - 1].kind != Letter::Kind::LineEnd);
  while (isOwnBreak && last > begin && letters[last - 1].kind == Letter::Kind::Space) --last;
  for (size_t i = begin; i < last; ++i) {
    line.width += letters[i].advance;
    // A line end counts for the height only when it stands alone, so an empty line is as high as
    // the type it was written in.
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
    // A torn line counts as not fitting, so Place goes on shrinking where it may.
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
  // The dropped letters need boxes, too: PlaceLine gives them boxes without width where the shown
  // text ends.
  lines.back().next = letters.size();
}

// Sets the ellipsis aside first: a width of 100 less 20 leaves room for four signs of 20 without
// spacing. It then goes back to a character's first letter, so that none is shown in part.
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
      glyphs.push_back({letter.glyph, letter.run, pen + letter.shift * scale, letter.isWide, letter.sign});
    }
    if (letter.isFirst) left = pen.x;
    if (isShown) pen.x += letter.advance * scale;
    // A glyph that stands for characters 4 and 5 is followed by index 6, so both get its box. The
    // very last box is left for the place behind the text.
    const int after = i + 1 < letters.size() ? letters[i + 1].index : static_cast<int>(boxes.size()) - 1;
    std::fill(boxes.begin() + letter.index, boxes.begin() + after, square(left, runs[letter.run].size * scale));
  }
  left = pen.x;
  boxes.back() = square(left, line.size * scale);
  const int sign = letters.empty() ? 0 : letters[std::min(line.end, letters.size() - 1)].sign;
  if (line.isCut) glyphs.push_back({ellipsis.glyph, ellipsis.run, pen, ellipsis.isWide, sign});
}

/// Each in the middle above its word. Long ones reach over their neighbours, but not over another reading or out of
/// the room.
void TextLayout::PlaceReadings(const Line& line, const Box& room) {
  if (line.begin == line.end) return;
  const int begin = letters[line.begin].index, all = static_cast<int>(boxes.size()) - 1;
  const int end = line.end < letters.size() ? letters[line.end].index : all;
  std::vector<Reading> here;
  for (const Reading& reading : readings) {
    if (reading.begin < end && reading.end > begin) {
      here.push_back(ShareOf(reading, std::max(reading.begin, begin), std::min(reading.end, end)));
    }
  }
  const Vec2 limit = LimitOf(room);
  const float gap = runs.front().size * scale / 8;
  float next = std::isinf(limit.x) ? -limit.x : room.left;
  // This pass pushes readings to the right until none overlap; the next one pushes them back from
  // the right edge. Both rely on the readings being in the order of the text.
  for (Reading& reading : here) {
    reading.left = std::max(reading.left, next);
    next = reading.left + reading.width + gap;
  }
  next = std::isinf(limit.x) ? limit.x : room.right;
  for (size_t i = here.size(); i > 0; --i) {
    Reading& reading = here[i - 1];
    reading.left = std::min(reading.left, next - reading.width);
    next = reading.left - gap;
  }
  for (const Reading& reading : here) PlaceReading(reading);
}

/// What stands above a part of its word, with the place that it would like.
TextLayout::Reading TextLayout::ShareOf(const Reading& whole, int begin, int end) const {
  const auto count = static_cast<int>(whole.letters.size()), length = whole.end - whole.begin;
  const auto first = whole.letters.begin();
  // Both ends use the same rounded division, so the shares of a word that spans two lines meet
  // exactly: 4 letters over 3 characters, broken after the first, give 1 and 3.
  Reading share{
      begin, end, {first + count * (begin - whole.begin) / length, first + count * (end - whole.begin) / length}};
  const float left = CharacterBox(begin).left, width = CharacterBox(end - 1).right - left;
  for (const Letter& letter : share.letters) share.width += letter.advance * scale;
  // A short one spreads over its word.
  const float free = width - share.width;
  if (free > 0 && !share.letters.empty()) {
    // Three letters that take 36 over a word of 48 have 12 free: each gets 4, half of it before
    // the letter. It is divided by scale because placing multiplies by it again.
    const float each = free / static_cast<float>(share.letters.size());
    for (Letter& letter : share.letters) letter.advance += each / scale, letter.shift.x += each / scale / 2;
    share.width = width;
  }
  share.left = left + (width - share.width) / 2;
  return share;
}

void TextLayout::PlaceReading(const Reading& reading) {
  const Box word = CharacterBox(reading.begin);
  const auto isWord = [&](const Letter& letter) { return letter.index >= reading.begin; };
  const int sign = std::find_if(letters.begin(), letters.end(), isWord)->sign;
  Vec2 pen{reading.left, 0};
  for (const Letter& letter : reading.letters) {
    const float size = runs[letter.run].size * scale;
    // For a word 24 high and a reading of 12 the base line lies 19.2 - 4.56 = 14.64 above the
    // word's middle.
    pen.y = (word.bottom + word.top) / 2 + readingRise * word.Height() - squareMiddle * size;
    glyphs.push_back({letter.glyph, letter.run, pen + letter.shift * scale, letter.isWide, sign});
    pen.x += letter.advance * scale;
  }
}

}  // namespace engine
