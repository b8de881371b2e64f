/*
 * Fits the game's view into the window and turns window pixels back into units; both rest on the
 * scale and area that SetWindow leaves.
 */
#include "engine/platform/view.h"

namespace engine {

void View::SetWindow(int pixelWidth, int pixelHeight) {
  if (pixelWidth <= 0 || pixelHeight <= 0) return;  // put away: what was there will come back
  const auto windowWidth = static_cast<float>(pixelWidth);
  windowHeight = static_cast<float>(pixelHeight);
  const bool isTall = pixelWidth * 2 <= pixelHeight;
  // 1920 by 1080 takes the smaller of 3 and 0.951, so 608 pixels stand at 656 from the left.
  scale = isTall ? windowWidth / width : std::min(windowWidth / width, windowHeight / baseHeight);
  size = {width, isTall ? windowHeight / scale : baseHeight};
  const Vec2 pixels{std::round(size.x * scale), std::round(size.y * scale)};
  const Vec2 corner{std::floor((windowWidth - pixels.x) / 2), std::floor((windowHeight - pixels.y) / 2)};
  area = {corner.x, corner.y, corner.x + pixels.x, corner.y + pixels.y};
}

Vec2 View::FromWindow(Vec2 pixel) const {
  const Vec2 middle = area.Middle();
  // The window counts y downwards, the area upwards.
  return {(pixel.x - middle.x) / scale, (windowHeight - pixel.y - middle.y) / scale};
}

}  // namespace engine
