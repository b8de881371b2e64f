#include "pack/picture.h"

#include <librsvg/rsvg.h>
#include <png.h>

#include <algorithm>
#include <cstdint>
#include <cstdio>
#include <span>
#include <stdexcept>
#include <vector>

// It needs cstdio before it.
#include <jpeglib.h>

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

std::span<const uint32_t> PixelsOf(const Picture& picture) {
  const size_t count = static_cast<size_t>(cairo_image_surface_get_width(picture.get())) *
                       static_cast<size_t>(cairo_image_surface_get_height(picture.get()));
  cairo_surface_flush(picture.get());
  return {reinterpret_cast<const uint32_t*>(cairo_image_surface_get_data(picture.get())), count};
}

/// Red, green, blue and, unless all is opaque, alpha; without the alpha that cairo has multiplied into the colours.
std::vector<png_byte> StraightColors(const Picture& picture, bool isOpaque) {
  const auto pixels = PixelsOf(picture);
  std::vector<png_byte> bytes;
  bytes.reserve(pixels.size() * 4);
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

Picture DrawSvg(const std::filesystem::path& file, const std::string& svg, int width, int height,
                const Frame& drawing) {
  GError* error = nullptr;
  const GlibObject stream(
      g_memory_input_stream_new_from_data(svg.data(), static_cast<gssize>(svg.size()), nullptr));
  const GlibObject handle(rsvg_handle_new_from_stream_sync(static_cast<GInputStream*>(stream.get()), nullptr,
                                                           RSVG_HANDLE_FLAG_UNLIMITED, nullptr, &error));
  Expect(handle != nullptr, error, file);

  Picture picture = EmptyPicture(width, height);
  const Brush brush(cairo_create(picture.get()));
  const RsvgRectangle all{drawing.x, drawing.y, drawing.width, drawing.height};
  const bool isDrawn =
      rsvg_handle_render_document(static_cast<RsvgHandle*>(handle.get()), brush.get(), &all, &error);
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
  const bool isOpaque = IsOpaque(picture);
  image.format = isOpaque ? PNG_FORMAT_RGB : PNG_FORMAT_RGBA;
  const std::vector<png_byte> colors = StraightColors(picture, isOpaque);
  png_alloc_size_t size = PNG_IMAGE_PNG_SIZE_MAX(image);
  std::string png(size, '\0');
  if (!png_image_write_to_memory(&image, png.data(), &size, 0, colors.data(), 0, nullptr)) {
    throw std::runtime_error(std::string("a PNG can't be written: ") + image.message);
  }
  png.resize(size);
  return png;
}

bool IsOpaque(const Picture& picture) {
  const auto pixels = PixelsOf(picture);
  return std::all_of(pixels.begin(), pixels.end(), [](uint32_t pixel) { return pixel >> 24 == 255; });
}

std::string JpegOf(const Picture& picture) {
  constexpr int QUALITY = 90;  // below it, paper edges begin to fray
  std::vector<png_byte> colors = StraightColors(picture, true);
  jpeg_compress_struct encoder{};
  jpeg_error_mgr errors{};
  encoder.err = jpeg_std_error(&errors);
  errors.error_exit = [](j_common_ptr) { throw std::runtime_error("a JPEG can't be written"); };
  jpeg_create_compress(&encoder);
  unsigned char* bytes = nullptr;
  unsigned long size = 0;
  jpeg_mem_dest(&encoder, &bytes, &size);
  encoder.image_width = static_cast<JDIMENSION>(cairo_image_surface_get_width(picture.get()));
  encoder.image_height = static_cast<JDIMENSION>(cairo_image_surface_get_height(picture.get()));
  encoder.input_components = 3;
  encoder.in_color_space = JCS_RGB;
  jpeg_set_defaults(&encoder);
  jpeg_set_quality(&encoder, QUALITY, true);
  encoder.comp_info[0].h_samp_factor = encoder.comp_info[0].v_samp_factor = 1;  // gold threads keep their colour
  encoder.optimize_coding = true;
  jpeg_start_compress(&encoder, true);
  while (encoder.next_scanline < encoder.image_height) {
    JSAMPROW line = &colors[size_t{encoder.next_scanline} * encoder.image_width * 3];
    jpeg_write_scanlines(&encoder, &line, 1);
  }
  jpeg_finish_compress(&encoder);
  jpeg_destroy_compress(&encoder);
  const std::unique_ptr<unsigned char, decltype(&std::free)> owner(bytes, std::free);
  return {reinterpret_cast<const char*>(bytes), size};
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

void Cover(const Picture& ground, const Picture& sheet, int x, int y) {
  const Brush brush(cairo_create(ground.get()));
  cairo_set_source_surface(brush.get(), sheet.get(), x, y);
  cairo_paint(brush.get());
  Expect(cairo_status(brush.get()), "covering a picture");
}

}  // namespace pack
