/*
 * Draws SVG text into cairo pictures with librsvg, turns them into the game's stored form or a
 * JPEG and back, and lays them upon one another. DrawSvg first lets CutOut shrink a drawing that
 * is larger than its picture. Cairo's pixels are 32-bit numbers with colours already multiplied by
 * alpha, and BytesOf and ReadStored translate between these and bytes in the order red, green,
 * blue, alpha.
 */
#include "pack/picture.h"

#include <librsvg/rsvg.h>

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <cstdio>
#include <pugixml.hpp>
#include <span>
#include <sstream>
#include <stdexcept>
#include <vector>

// It needs cstdio before it.
#include <jpeglib.h>

#include "engine/pictures/stored_picture.h"
#include "pack/refusal.h"
#include "pack/xml.h"

namespace pack {

namespace {

using Brush = std::unique_ptr<cairo_t, decltype([](cairo_t* brush) { cairo_destroy(brush); })>;
using GlibObject = std::unique_ptr<void, decltype([](void* object) { g_object_unref(object); })>;

// Throws a plain runtime_error, whereas the overload below throws a Refusal that names the
// drawing.
void Expect(cairo_status_t status, const std::string& what) {
  if (status != CAIRO_STATUS_SUCCESS) throw std::runtime_error(what + ": " + cairo_status_to_string(status));
}

void Expect(bool isDone, GError* error, const std::filesystem::path& file) {
  if (isDone) return;
  // The message is copied before g_clear_error frees it together with the error, which this
  // function takes over.
  const std::string reason = error ? error->message : "no reason given";
  g_clear_error(&error);
  throw Refusal(file.string() + ": can't be drawn: " + reason);
}

// Treats the rows as one run without gaps, which holds for ARGB32, where a row takes four bytes a
// pixel. The span is valid as long as the picture lives.
std::span<const uint32_t> PixelsOf(const Picture& picture) {
  const size_t count = static_cast<size_t>(cairo_image_surface_get_width(picture.get())) *
                       static_cast<size_t>(cairo_image_surface_get_height(picture.get()));
  // Cairo may hold back drawing until it is flushed, and the memory read below would then lack it.
  cairo_surface_flush(picture.get());
  return {reinterpret_cast<const uint32_t*>(cairo_image_surface_get_data(picture.get())), count};
}

/// Cairo keeps a pixel as one number, the game as red, green, blue and alpha.
std::vector<uint8_t> BytesOf(const Picture& picture) {
  const auto pixels = PixelsOf(picture);
  std::vector<uint8_t> bytes(pixels.size() * 4);
  uint8_t* to = bytes.data();
  for (const uint32_t pixel : pixels) {
    // The pixel 0x80102030 becomes the bytes 10 20 30 80.
    for (const int shift : {16, 8, 0, 24}) *to++ = static_cast<uint8_t>(pixel >> shift);
  }
  return bytes;
}

/// As far as a shadow falls from its shape, in a drawing's units.
constexpr double SHADOW = 48;

/// The drawing on a sheet that reaches only as far as what this picture shows of it: every shadow takes as long to
/// draw as its whole sheet is large. Leaves in `drawing` where the sheet lies.
std::string CutOut(const std::filesystem::path& file, const std::string& svg, int width, int height,
                   Frame& drawing) {
  pugi::xml_document whole, sheet;
  ReadXml(file, svg, whole);
  const auto [units, unitsDown] = SizeOfDrawing(file, svg);
  // In pixels: a drawing of 500 units shown 1000 pixels wide has scale 2, so shadows reach 96
  // pixels.
  const double reach = std::ceil(SHADOW * std::max(drawing.width / units, drawing.height / unitsDown));
  // With that reach, a picture 100 pixels wide and the drawing at x = -300, the sheet goes from
  // -96 to 196. It is 292 pixels wide instead of 1000, and the drawing lies in it at -204. Shapes
  // further out than the reach can't cast a shadow into the picture.
  const double left = std::max(drawing.x, -reach), right = std::min(drawing.x + drawing.width, width + reach);
  const double top = std::max(drawing.y, -reach), bottom = std::min(drawing.y + drawing.height, height + reach);

  pugi::xml_node outer = sheet.append_child("svg");
  outer.append_attribute("xmlns") = "http://www.w3.org/2000/svg";
  outer.append_attribute("width") = right - left;
  outer.append_attribute("height") = bottom - top;
  pugi::xml_node inner = outer.append_copy(whole.document_element());
  // Without a viewBox the new width and height below would change the visible area but not scale
  // the shapes.
  if (!inner.attribute("viewBox"))
    inner.append_attribute("viewBox") = ("0 0 " + std::to_string(units) + ' ' + std::to_string(unitsDown)).c_str();
  inner.attribute("width") = drawing.width;
  inner.attribute("height") = drawing.height;
  inner.append_attribute("overflow") = "visible";  // a clipped edge would be half transparent
  inner.append_attribute("x") = drawing.x - left;
  inner.append_attribute("y") = drawing.y - top;
  // From here on the frame tells where the sheet lies, no longer the whole drawing. One unit of
  // the sheet is one pixel.
  drawing = {left, top, right - left, bottom - top};
  std::ostringstream text;
  sheet.save(text, "", pugi::format_raw);
  return text.str();
}

int WidthOf(const Picture& picture) { return cairo_image_surface_get_width(picture.get()); }
int HeightOf(const Picture& picture) { return cairo_image_surface_get_height(picture.get()); }

}  // namespace

Picture EmptyPicture(int width, int height) {
  // Cairo returns a surface even on failure, so the status has to be asked. A new one is fully
  // transparent.
  Picture picture(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width, height));
  Expect(cairo_surface_status(picture.get()), "a picture");
  return picture;
}

Picture DrawSvg(const std::filesystem::path& file, const std::string& whole, int width, int height, Frame drawing) {
  // A drawing that covers no more area than the picture is drawn as it is, since cutting would
  // save little or nothing.
  const bool isPart = drawing.width * drawing.height > double(width) * height;
  // CutOut also changes the frame, so this must come before the rectangle below is made from it.
  const std::string svg = isPart ? CutOut(file, whole, width, height, drawing) : whole;
  GError* error = nullptr;
  // The stream doesn't copy the text, so svg must outlive it. The flag below lifts the XML
  // parser's size limits for large drawings.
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
  // The rest of the text comes from the libraries in use at run time. AddPeople and AddPictures
  // put it into the ingredients of what they draw, so a change in any part alters those as well.
  constexpr const char* OWN_PART =
      "4, ";  // to be raised when this file makes other pixels or stores them otherwise
  return OWN_PART + std::string("librsvg ") + std::to_string(rsvg_major_version) + '.' +
         std::to_string(rsvg_minor_version) + '.' + std::to_string(rsvg_micro_version) + ", cairo " +
         cairo_version_string();
}

std::string Stored(const Picture& picture) {
  return engine::StoredPicture::Write(WidthOf(picture), HeightOf(picture), BytesOf(picture));
}

// The reverse of BytesOf: the bytes 10 20 30 80 become 0x80102030 again.
Picture ReadStored(std::string_view bytes) {
  const auto stored = engine::StoredPicture::Read(bytes);
  Picture picture = EmptyPicture(stored.width, stored.height);
  auto* to = reinterpret_cast<uint32_t*>(cairo_image_surface_get_data(picture.get()));
  for (size_t i = 0; i < stored.pixels.size(); i += 4) {
    const uint8_t* from = &stored.pixels[i];
    *to++ = static_cast<uint32_t>(from[3]) << 24 | static_cast<uint32_t>(from[0]) << 16 |
            static_cast<uint32_t>(from[1]) << 8 | from[2];
  }
  // The pixels were written past cairo, which must be told before it uses the surface.
  cairo_surface_mark_dirty(picture.get());
  return picture;
}

bool IsOpaque(const Picture& picture) {
  const auto pixels = PixelsOf(picture);
  // Alpha is the topmost byte. The search ends at the first pixel that isn't 255.
  return std::all_of(pixels.begin(), pixels.end(), [](uint32_t pixel) { return pixel >> 24 == 255; });
}

std::string StoredJpeg(const Picture& picture) {
  constexpr int QUALITY = 90;  // below it, paper edges begin to fray
  // The fourth byte is ignored by the encoder. Colours multiplied by alpha are the true ones just
  // where alpha is 255, hence the need for an opaque picture.
  std::vector<uint8_t> colors = BytesOf(picture);
  jpeg_compress_struct encoder{};
  jpeg_error_mgr errors{};
  encoder.err = jpeg_std_error(&errors);
  // The library's own handler would end the whole program. A replacement must not return, and
  // throwing meets that.
  errors.error_exit = [](j_common_ptr) { throw std::runtime_error("a JPEG can't be written"); };
  jpeg_create_compress(&encoder);
  unsigned char* bytes = nullptr;
  unsigned long size = 0;
  // Given a null pointer, the library allocates the buffer itself and enlarges it as needed. It
  // then belongs to the caller, who frees it below.
  jpeg_mem_dest(&encoder, &bytes, &size);
  encoder.image_width = static_cast<JDIMENSION>(cairo_image_surface_get_width(picture.get()));
  encoder.image_height = static_cast<JDIMENSION>(cairo_image_surface_get_height(picture.get()));
  encoder.input_components = 4;
  encoder.in_color_space = JCS_EXT_RGBX;
  // Picks defaults by the input colour space, so that must be set before, and quality and sampling
  // after, or they would be overwritten.
  jpeg_set_defaults(&encoder);
  jpeg_set_quality(&encoder, QUALITY, true);
  encoder.comp_info[0].h_samp_factor = encoder.comp_info[0].v_samp_factor = 1;  // gold threads keep their colour
  // Costs a second pass for fitting Huffman tables, which make the file smaller without changing a
  // pixel.
  encoder.optimize_coding = true;
  jpeg_start_compress(&encoder, true);
  while (encoder.next_scanline < encoder.image_height) {
    // The encoder moves next_scanline on by each row it takes. Multiplying as size_t keeps the
    // offset of a large picture from overflowing.
    JSAMPROW line = &colors[size_t{encoder.next_scanline} * encoder.image_width * 4];
    jpeg_write_scanlines(&encoder, &line, 1);
  }
  jpeg_finish_compress(&encoder);
  jpeg_destroy_compress(&encoder);
  const std::unique_ptr<unsigned char, decltype(&std::free)> owner(bytes, std::free);
  return engine::StoredPicture::WriteJpeg(WidthOf(picture), HeightOf(picture),
                                          {reinterpret_cast<const char*>(bytes), size});
}

void Lay(const Picture& part, const Picture& whole, int x, int y, int edge) {
  const int width = cairo_image_surface_get_width(part.get()), height = cairo_image_surface_get_height(part.get());
  const Brush brush(cairo_create(whole.get()));
  // Replaces what was there, alpha included, instead of blending with it.
  cairo_set_operator(brush.get(), CAIRO_OPERATOR_SOURCE);
  cairo_set_source_surface(brush.get(), part.get(), x, y);
  cairo_pattern_set_extend(cairo_get_source(brush.get()), CAIRO_EXTEND_PAD);
  cairo_pattern_set_filter(cairo_get_source(brush.get()), CAIRO_FILTER_NEAREST);
  // A part of 10 x 10 laid at 5, 5 with edge 2 fills 14 x 14 pixels from 3, 3. Outside the part,
  // the extend mode set above supplies its nearest border pixel.
  cairo_rectangle(brush.get(), x - edge, y - edge, width + 2 * edge, height + 2 * edge);
  cairo_fill(brush.get());
  Expect(cairo_status(brush.get()), "laying a picture");
}

void Cover(const Picture& ground, const Picture& sheet, int x, int y) {
  const Brush brush(cairo_create(ground.get()));
  // Cairo's default operator blends by the sheet's alpha, so the ground stays visible where the
  // sheet is transparent, unlike in Lay.
  cairo_set_source_surface(brush.get(), sheet.get(), x, y);
  cairo_paint(brush.get());
  Expect(cairo_status(brush.get()), "covering a picture");
}

}  // namespace pack
