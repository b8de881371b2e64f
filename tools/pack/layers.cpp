/*
 * Takes a drawing apart into its outermost groups, draws each alone on a canvas of full size and
 * cuts it down to what can be seen. The place of each cutting is kept in pixels of that canvas.
 * Composing uses these places to put layers back together inside a window.
 */
#include "pack/layers.h"

#include <algorithm>
#include <cstdint>
#include <pugixml.hpp>
#include <sstream>
#include <string_view>

#include "pack/xml.h"

namespace pack {

namespace {

/// The drawing without its other groups.
std::string Alone(const pugi::xml_document& drawing, std::string_view group) {
  // Works on a copy, because the caller still walks through the groups of the original.
  pugi::xml_document copy;
  copy.reset(drawing);
  pugi::xml_node root = copy.document_element();
  // Gathered first, since removing a node while walking over it would break the walk.
  std::vector<pugi::xml_node> others;
  for (const auto node : root.children("g")) {
    if (node.attribute("id").value() != group) others.push_back(node);
  }
  for (const auto node : others) root.remove_child(node);
  root.child("g").remove_attribute("display");
  std::ostringstream text;
  copy.save(text, "", pugi::format_raw);
  return text.str();
}

/// Where something can be seen.
Box Visible(const Picture& picture) {
  const int width = cairo_image_surface_get_width(picture.get()),
            height = cairo_image_surface_get_height(picture.get());
  cairo_surface_flush(picture.get());
  const auto* pixels = reinterpret_cast<const uint32_t*>(cairo_image_surface_get_data(picture.get()));
  // Right and bottom lie one past the last pixel: columns 3 to 5 give left 3, right 6 and width 3.
  // If right is still 0, nothing was seen.
  int left = width, top = height, right = 0, bottom = 0;
  for (int y = 0; y < height; ++y) {
    for (int x = 0; x < width; ++x) {
      if (pixels[y * width + x] >> 24 == 0) continue;
      left = std::min(left, x), right = std::max(right, x + 1);
      top = std::min(top, y), bottom = y + 1;
    }
  }
  return right == 0 ? Box() : Box{left, top, right - left, bottom - top};
}

}  // namespace

Box Box::With(const Box& other) const {
  // A width of 0 means nothing yet, so a box can grow from an empty one. Otherwise {2, 3, 4, 5}
  // with {5, 1, 3, 3} gives {2, 1, 6, 7}.
  if (width == 0) return other;
  const int left = std::min(x, other.x), top = std::min(y, other.y);
  return {left, top, std::max(x + width, other.x + other.width) - left,
          std::max(y + height, other.y + other.height) - top};
}

std::map<std::string, Layer> DrawLayers(const std::filesystem::path& file, const std::string& svg, int width,
                                        int height) {
  pugi::xml_document drawing;
  ReadXml(file, svg, drawing);
  const auto size = SizeOfDrawing(file, svg);
  std::map<std::string, Layer> layers;
  for (const auto group : drawing.document_element().children("g")) {
    const std::string name = group.attribute("id").value();
    // Drawn in its own size, not scaled to the canvas; what reaches beyond is cut off.
    Layer whole{DrawSvg(file, Alone(drawing, name), width, height, {0, 0, double(size[0]), double(size[1])}), {}};
    const Box place = Visible(whole.picture);
    // Composing the full canvas into the window of its visible part is what crops it.
    layers[name] = {Compose(place, {&whole}), place};
  }
  return layers;
}

Picture Compose(const Box& window, const std::vector<const Layer*>& layers) {
  Picture picture = EmptyPicture(window.width, window.height);
  // A layer at x 40 lands at 10 in a window that begins at 30.
  for (const Layer* layer : layers)
    Cover(picture, layer->picture, layer->place.x - window.x, layer->place.y - window.y);
  return picture;
}

}  // namespace pack
