#include "pack/picture.h"

#include <librsvg/rsvg.h>
#include <png.h>

#include <algorithm>
#include <cstdint>
#include <span>
#include <stdexcept>
#include <vector>

#include "pack/refusal.h"

namespace pack {

namespace {

using Brush = std::unique_ptr<cairo_t, decltype([](cairo_t* brush) { cairo_destroy(brush); })>;
using GlibObject = std::unique_ptr<void, decltype([](void* object) { g_object_unref(object); })>;

void Expect(cairo_status_t status, const std::string& what) {
  if (status != CAIRO_STATUS_SUCCESS) throw std::runtime_error(what + ": " + cairo_status_to_string(status));
}

void Expect(bool isDone, GError* error, const std::filesystem::path& file) {
  if (isDone) return;
  const std::string reason = error ? error->message : "no reason given";
  g_clear_error(&error);
  throw Refusal(file.string() + ": can't be drawn: " + reason);
}

/// Red, green, blue and, unless all is opaque, alpha; without the alpha that cairo has multiplied into the colours.
std::vector<png_byte> StraightColors(const Picture& picture, png_uint_32& format) {
  const size_t count = static_cast<size_t>(cairo_image_surface_get_width(picture.get())) *
                       static_cast<size_t>(cairo_image_surface_get_height(picture.get()));
  cairo_surface_flush(picture.get());
  const std::span pixels(reinterpret_cast<const uint32_t*>(cairo_image_surface_get_data(picture.get())), count);
  const bool isOpaque =
      std::all_of(pixels.begin(), pixels.end(), [](uint32_t pixel) { return pixel >> 24 == 255; });
  format = isOpaque ? PNG_FORMAT_RGB : PNG_FORMAT_RGBA;

  std::vector<png_byte> bytes;
  bytes.reserve(count * 4);
  for (const uint32_t pixel : pixels) {
    const uint32_t alpha = pixel >> 24;
    for (const int shift : {16, 8, 0}) {
      const uint32_t color = pixel >> shift & 255;
      bytes.push_back(static_cast<png_byte>(alpha == 0 ? 0 : (color * 255 + alpha / 2) / alpha));
    }
    if (!isOpaque) bytes.push_back(static_cast<png_byte>(alpha));
  }
  return bytes;
}

}  // namespace

Picture EmptyPicture(int width, int height) {
  Picture picture(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width, height));
  Expect(cairo_surface_status(picture.get()), "a picture");
  return picture;
}

Picture DrawSvg(const std::filesystem::path& file, const std::string& svg, int width, int height) {
  GError* error = nullptr;
  const GlibObject stream(
      g_memory_input_stream_new_from_data(svg.data(), static_cast<gssize>(svg.size()), nullptr));
  const GlibObject drawing(rsvg_handle_new_from_stream_sync(static_cast<GInputStream*>(stream.get()), nullptr,
                                                            RSVG_HANDLE_FLAG_UNLIMITED, nullptr, &error));
  Expect(drawing != nullptr, error, file);

  Picture picture = EmptyPicture(width, height);
  const Brush brush(cairo_create(picture.get()));
  const RsvgRectangle all{0, 0, static_cast<double>(width), static_cast<double>(height)};
  const bool isDrawn =
      rsvg_handle_render_document(static_cast<RsvgHandle*>(drawing.get()), brush.get(), &all, &error);
  Expect(isDrawn, error, file);
  return picture;
}

std::string DrawnBy() {
  constexpr const char* OWN_PART = "1, ";  // to be raised when this file makes other pixels or other PNGs
  return OWN_PART + std::string("librsvg ") + std::to_string(rsvg_major_version) + '.' +
         std::to_string(rsvg_minor_version) + '.' + std::to_string(rsvg_micro_version) + ", cairo " +
         cairo_version_string();
}

Picture ReadPng(const std::filesystem::path& file) {
  Picture picture(cairo_image_surface_create_from_png(file.c_str()));
  Expect(cairo_surface_status(picture.get()), file.string());
  return picture;
}

std::string PngOf(const Picture& picture) {
  png_image image{};
  image.version = PNG_IMAGE_VERSION;
  image.width = static_cast<png_uint_32>(cairo_image_surface_get_width(picture.get()));
  image.height = static_cast<png_uint_32>(cairo_image_surface_get_height(picture.get()));
  // Fast means: no row filters. With flat colours they double the time that the game needs to read a picture.
  image.flags = PNG_IMAGE_FLAG_FAST;
  const std::vector<png_byte> colors = StraightColors(picture, image.format);
  png_alloc_size_t size = PNG_IMAGE_PNG_SIZE_MAX(image);
  std::string png(size, '\0');
  if (!png_image_write_to_memory(&image, png.data(), &size, 0, colors.data(), 0, nullptr)) {
    throw std::runtime_error(std::string("a PNG can't be written: ") + image.message);
  }
  png.resize(size);
  return png;
}

void Lay(const Picture& part, const Picture& whole, int x, int y, int edge) {
  const int width = cairo_image_surface_get_width(part.get()), height = cairo_image_surface_get_height(part.get());
  const Brush brush(cairo_create(whole.get()));
  cairo_set_operator(brush.get(), CAIRO_OPERATOR_SOURCE);
  cairo_set_source_surface(brush.get(), part.get(), x, y);
  cairo_pattern_set_extend(cairo_get_source(brush.get()), CAIRO_EXTEND_PAD);
  cairo_pattern_set_filter(cairo_get_source(brush.get()), CAIRO_FILTER_NEAREST);
  cairo_rectangle(brush.get(), x - edge, y - edge, width + 2 * edge, height + 2 * edge);
  cairo_fill(brush.get());
  Expect(cairo_status(brush.get()), "laying a picture");
}

}  // namespace pack
