#pragma once

#include <cairo.h>

#include <filesystem>
#include <memory>
#include <string>

namespace pack {

struct DestroySurface {
  void operator()(cairo_surface_t* surface) const { cairo_surface_destroy(surface); }
};
/// Pixels in memory.
using Picture = std::unique_ptr<cairo_surface_t, DestroySurface>;

Picture EmptyPicture(int width, int height);

/// Draws an SVG file's text at this size in pixels. Refuses what can't be drawn.
Picture DrawSvg(const std::filesystem::path& file, const std::string& svg, int width, int height);
/// Names what draws: another version of it may draw other pixels.
std::string DrawnBy();

Picture ReadPng(const std::filesystem::path& file);
std::string PngOf(const Picture& picture);

/// Copies a picture into another one, pixel for pixel, and repeats its outermost pixels around it.
void Lay(const Picture& part, const Picture& whole, int x, int y, int edge);

}  // namespace pack
