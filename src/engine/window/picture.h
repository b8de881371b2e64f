#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace engine {

class App;

/// What the game shows now, as a PNG; empty without a screen.
std::string TakePicture(App& app);

/// A part of what the driver has drawn, from the bottom left: rows from the top, four bytes a pixel.
std::vector<uint8_t> ReadPixels(int left, int bottom, int width, int height);
/// Such rows; empty when they can't be written.
std::string EncodePng(std::vector<uint8_t> pixels, int width, int height);

}  // namespace engine
