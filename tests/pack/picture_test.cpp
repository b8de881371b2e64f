#include "pack/picture.h"

#include <gtest/gtest.h>

#include <cstdint>

namespace {

/// A sheet whose shadow falls to the right, past x = 40.
constexpr const char* SHEET = R"svg(<svg xmlns="http://www.w3.org/2000/svg" width="200" height="100">
  <filter id="deep" x="-100%" width="300%"><feGaussianBlur stdDeviation="8"/><feOffset dx="10"/></filter>
  <path d="M0 0h200v100h-200z" fill="#fff"/><path d="M10 10h30v80h-30z" filter="url(#deep)"/></svg>)svg";

uint32_t PixelAt(const pack::Picture& picture, int x, int y) {
  cairo_surface_flush(picture.get());
  const unsigned char* line =
      cairo_image_surface_get_data(picture.get()) + y * cairo_image_surface_get_stride(picture.get());
  return reinterpret_cast<const uint32_t*>(line)[x];
}

}  // namespace

TEST(Picture, APartOfADrawingHasTheShadowsThatFallIntoIt) {
  const pack::Picture whole = pack::DrawSvg("sheet.svg", SHEET, 200, 100);
  const pack::Picture part = pack::DrawSvg("sheet.svg", SHEET, 60, 40, {-45, -30, 200, 100});
  EXPECT_NE(PixelAt(part, 0, 0), 0xffffffff);
  for (int y = 0; y < 40; ++y) {
    for (int x = 0; x < 60; ++x) ASSERT_EQ(PixelAt(part, x, y), PixelAt(whole, x + 45, y + 30)) << x << ", " << y;
  }
}
