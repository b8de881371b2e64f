#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// A picture as the package keeps it: ready pixels, packed so that reading takes little more than copying them.
/// Damaged data are refused.
struct StoredPicture {
  static constexpr int LONGEST_SIDE = 4096;

  int width = 0, height = 0;
  /// Nothing shines through.
  bool isOpaque = false;
  /// Premultiplied red, green, blue and alpha; none when there is a JPEG instead.
  std::vector<uint8_t> pixels = {};
  std::string jpeg = {};

  /// Whether the bytes begin like a stored picture.
  static bool Is(std::string_view bytes);
  /// Width and height alone, for which the first HEAD bytes do; zeros when these are no stored picture.
  static constexpr size_t HEAD = 8;
  static StoredPicture ReadHead(std::string_view bytes);
  /// Throws what is wrong with it. More bytes may follow.
  static StoredPicture Read(std::string_view bytes);

  static std::string Write(int width, int height, std::span<const uint8_t> pixels);
  /// For fully painted pictures, which would take five times the room as ready pixels.
  static std::string WriteJpeg(int width, int height, std::string_view jpeg);
};

}  // namespace engine
