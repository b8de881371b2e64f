/*
 * Compares a picture's pieces with those kept from the call before and joins the boxes where they
 * differ.
 */
#include "engine/render/damage.h"

#include <span>

namespace engine {

void Damage::Include(Box& all, const Box& box) {
  if (!box.IsEmpty()) all = all.IsEmpty() ? box : Box::Around(all, box);
}

Box Damage::Since(const std::vector<Brush::Piece>& next) {
  std::span<const Brush::Piece> gone(last), come(next);
  const auto areBothLeft = [&] { return !gone.empty() && !come.empty(); };
  while (areBothLeft() && gone.front() == come.front()) gone = gone.subspan(1), come = come.subspan(1);
  // From A B C to A X B C the front drops A and this drops C and B, so X alone is left.
  while (areBothLeft() && gone.back() == come.back())
    gone = gone.first(gone.size() - 1), come = come.first(come.size() - 1);
  const bool isSameCount = gone.size() == come.size();  // then things have changed in their places
  Box changed;
  for (size_t i = 0; i < std::max(gone.size(), come.size()); ++i) {
    if (isSameCount && gone[i] == come[i]) continue;
    if (i < gone.size()) Include(changed, gone[i].bounds);
    if (i < come.size()) Include(changed, come[i].bounds);
  }
  // gone looks into last, so this waits until the loop is done.
  last = next;
  return changed;
}

}  // namespace engine
