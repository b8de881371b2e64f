#pragma once

#include <cairo.h>

#include <filesystem>
#include <memory>
#include <string>
#include <string_view>

namespace pack {

struct DestroySurface {
  void operator()(cairo_surface_t* surface) const { cairo_surface_destroy(surface); }
};
/// Pixels in memory.
using Picture = std::unique_ptr<cairo_surface_t, DestroySurface>;

Picture EmptyPicture(int width, int height);

/// Where a whole drawing lies in a picture, in pixels.
struct Frame {
  double x = 0, y = 0, width = 0, height = 0;
};

/// Draws an SVG file's text into a picture of this size; what lies outside is cut off. Refuses what can't be drawn.
Picture DrawSvg(const std::filesystem::path& file, const std::string& svg, int width, int height, Frame drawing);
inline Picture DrawSvg(const std::filesystem::path& file, const std::string& svg, int width, int height) {
  return DrawSvg(file, svg, width, height, {0, 0, double(width), double(height)});
}
/// The version of the drawing library. Another one may draw other pixels.
std::string DrawnBy();

/// A picture as the game reads it: ready pixels.
std::string Stored(const Picture& picture);
Picture ReadStored(std::string_view bytes);
/// The same as a JPEG, for fully painted pictures without transparency: a fifth of the size, but five times as long
/// to read.
std::string StoredJpeg(const Picture& picture);
bool IsOpaque(const Picture& picture);

/// Copies a picture into another one, pixel for pixel, and repeats its outermost pixels around it.
void Lay(const Picture& part, const Picture& whole, int x, int y, int edge);

/// Lays a picture over another one, as paper on paper.
void Cover(const Picture& ground, const Picture& sheet, int x, int y);

}  // namespace pack
