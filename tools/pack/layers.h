#pragma once

#include <filesystem>
#include <map>
#include <string>
#include <vector>

#include "pack/picture.h"

namespace pack {

/// Pixels from the top left.
struct Box {
  int x = 0, y = 0, width = 0, height = 0;

  /// The smallest box around both.
  Box With(const Box& other) const;
  /// The box with one pixel more on each side.
  Box Wider() const { return {x - 1, y - 1, width + 2, height + 2}; }
};

/// One group of a drawing, cut out as tightly as it goes.
struct Layer {
  Picture picture;
  Box place;
};

/// The outermost groups of a drawing by their ids, hidden ones too, each drawn by itself.
std::map<std::string, Layer> DrawLayers(const std::filesystem::path& file, const std::string& svg, int width,
                                        int height);

/// What one sees through a window when layers lie on each other, the first at the bottom.
Picture Compose(const Box& window, const std::vector<const Layer*>& layers);

}  // namespace pack
