#pragma once

#include <optional>
#include <vector>

namespace pack {

struct Size {
  int width = 0, height = 0;
};

struct Place {
  int x = 0, y = 0;
};

struct Arrangement {
  Size size;
  std::vector<Place> places;  // of each box, in the order in which they came
};

/// Lays boxes side by side into the smallest area that it finds. None when they need more than the longest side.
std::optional<Arrangement> Arrange(const std::vector<Size>& boxes, int longestSide);

}  // namespace pack
