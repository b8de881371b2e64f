/*
 * Packs boxes into one rectangle by trying out widths. For each width the boxes go, tallest first,
 * onto a fresh outline that knows only how far down each column is taken, and the arrangement with
 * the smallest width times height is kept. Places are stored under the index with which a box
 * came, so the order of laying doesn't show outside.
 */
#include "pack/arrange.h"

#include <algorithm>
#include <climits>
#include <numeric>

namespace pack {

namespace {

/// The lower outline of what was laid from the top down: steps from left to right, each reaching to the next.
class Skyline {
 public:
  explicit Skyline(int across) : width(across), steps{{0, 0}} {}

  /// Lays a box as high up as it fits.
  Place Lay(Size box) {
    // Each step is tried as the left edge, and of equal heights the leftmost wins. The box must
    // not be wider than the outline, or no step is tried and top stays INT_MAX.
    size_t best = 0;
    int top = INT_MAX;
    for (size_t i = 0; i < steps.size() && steps[i].x + box.width <= width; ++i) {
      const int free = FreeBelow(i, steps[i].x + box.width);
      if (free >= top) continue;
      best = i;
      top = free;
    }
    const Place place{steps[best].x, top};
    Cover(best, place.x + box.width, top + box.height);
    return place;
  }

  int Height() const {
    return std::max_element(steps.begin(), steps.end(), [](Place a, Place b) { return a.y < b.y; })->y;
  }

 private:
  int FreeBelow(size_t first, int end) const {
    int y = 0;
    for (size_t i = first; i < steps.size() && steps[i].x < end; ++i) y = std::max(y, steps[i].y);
    return y;
  }

  void Cover(size_t first, int end, int y) {
    // With width 10, a box of 4 by 3 turns the steps (0,0) into (0,3) (4,0). A box of 6 by 2 then
    // lies at (4,0) and makes them (0,3) (4,2).
    size_t last = first;
    while (last + 1 < steps.size() && steps[last + 1].x < end) ++last;
    const int x = steps[first].x;
    const Place rest{end, steps[last].y};
    // A last step that is covered only in part goes on behind the box at its old depth.
    const bool hasRest = end < (last + 1 < steps.size() ? steps[last + 1].x : width);
    const auto gap = steps.erase(steps.begin() + static_cast<ptrdiff_t>(first),
                                 steps.begin() + static_cast<ptrdiff_t>(last + 1));
    const auto covered = steps.insert(gap, {x, y});
    if (hasRest) steps.insert(covered + 1, rest);
  }

  int width;
  std::vector<Place> steps;
};

std::vector<size_t> TallestFirst(const std::vector<Size>& boxes) {
  std::vector<size_t> order(boxes.size());
  std::iota(order.begin(), order.end(), size_t{0});
  std::stable_sort(order.begin(), order.end(), [&](size_t a, size_t b) {
    return std::pair(boxes[a].height, boxes[a].width) > std::pair(boxes[b].height, boxes[b].width);
  });
  return order;
}

}  // namespace

std::optional<Arrangement> Arrange(const std::vector<Size>& boxes, int longestSide) {
  constexpr int STEP = 16;
  const std::vector<size_t> order = TallestFirst(boxes);
  int widest = 0;
  for (const Size& box : boxes) widest = std::max(widest, box.width);

  std::optional<Arrangement> best;
  // Beginning at the widest box lets each one fit. If that is already over the longest side, no
  // width is tried and the result is empty.
  for (int width = widest; width <= longestSide; width += STEP) {
    Skyline skyline(width);
    Arrangement arrangement{{width, 0}, std::vector<Place>(boxes.size())};
    for (const size_t box : order) arrangement.places[box] = skyline.Lay(boxes[box]);
    arrangement.size.height = skyline.Height();
    const auto area = [](const Arrangement& of) { return of.size.width * of.size.height; };
    if (arrangement.size.height > longestSide || (best && area(*best) <= area(arrangement))) continue;
    best = std::move(arrangement);
  }
  return best;
}

}  // namespace pack
