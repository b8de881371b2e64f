#pragma once

#include <vector>

#include "engine/render/brush.h"

namespace engine {

/// Finds out where a picture looks different from the one before: a letter that appears needn't draw the screen
/// anew.
class Damage {
 public:
  /// The part of the view that has changed since the last call; empty when nothing has.
  Box Since(const std::vector<Brush::Piece>& next);
  /// Enlarges a box so that it includes another one.
  static void Include(Box& all, const Box& box);

 private:
  std::vector<Brush::Piece> last;
};

}  // namespace engine
