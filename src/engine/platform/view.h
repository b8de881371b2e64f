#pragma once

#include "engine/base/geometry.h"

namespace engine {

/// The part of the window that the game owns; wherever the game says "screen", it means this. 640 units wide: in a
/// window of 1:2 or narrower all of it and higher than 1136, in any other 40:71 with black beside it.
class View {
 public:
  static constexpr float width = 640;
  static constexpr float baseHeight = 1136;

  void SetWindow(int pixelWidth, int pixelHeight);

  Vec2 Size() const { return size; }
  /// In units, the middle at (0, 0).
  Box Bounds() const { return {-size.x / 2, -size.y / 2, size.x / 2, size.y / 2}; }
  float Aspect() const { return size.x / size.y; }
  float PixelsPerUnit() const { return scale; }
  /// In the window's pixels, from the bottom left. It has whole ones, so it shows up to half a pixel more or less
  /// than the bounds.
  Box Area() const { return area; }
  /// What it shows, in units.
  Vec2 Seen() const { return area.Size() * (1 / scale); }
  /// From units to the area's pixels. Whoever wants to meet whole ones asks here.
  Vec2 ToPixel(Vec2 place) const { return area.Size() * 0.5f + place * scale; }

  /// From the window's pixels (top left) to units (middle, y up).
  Vec2 FromWindow(Vec2 pixel) const;

 private:
  Vec2 size{width, baseHeight};
  float scale = 1;
  Box area{0, 0, width, baseHeight};
  float windowHeight = baseHeight;
};

}  // namespace engine
