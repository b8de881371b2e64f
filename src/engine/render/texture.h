#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/geometry.h"

namespace engine {

/// Pixels that the renderer can show. They are read and handed to the graphics card when first drawn, so that a
/// game without a picture never pays for them; no copy of them stays here.
class Texture {
 public:
  enum class Format { Color, Alpha };  // premultiplied colour; coverage alone (text)

  /// A picture file of the package; its size is known before its pixels are.
  static std::shared_ptr<Texture> FromFile(std::string file, int width, int height);
  /// What a picture file holds (PNG, JPEG); none when it can't be read.
  static std::shared_ptr<Texture> FromEncoded(std::string_view encoded);
  static std::shared_ptr<Texture> FromPixels(int width, int height, Format format, std::vector<uint8_t> pixels);
  ~Texture();
  Texture(const Texture&) = delete;
  Texture& operator=(const Texture&) = delete;

  int Width() const { return width; }
  int Height() const { return height; }
  Format GetFormat() const { return format; }

  /// Replaces a part of it. In a coloured texture this changes what is already shown (a movie); in one of coverage
  /// it only adds (glyphs, as they are needed).
  void Update(int x, int y, int partWidth, int partHeight, const uint8_t* part);

  /// Has a look at a part when the picture is read. What sprites stretch is often of one colour, and a colour is
  /// much sooner drawn than a texture.
  void Watch(const Box& part);
  /// The colour of a watched part, when it has only one.
  std::optional<Color> ColorOf(const Box& part) const;

  // ---- for the renderer

  /// Whether there is something to draw. A file that nobody has read yet is noted for the next ReadWanted.
  bool IsReadable() const;
  /// Reads what was wanted, all files side by side; answers whether there were any. One that can't be read is
  /// logged once and draws as nothing.
  static bool ReadWanted();
  /// Nothing shines through. Known from the moment it is readable.
  bool IsOpaque() const { return isOpaque; }
  /// Another number for each texture, and for what it shows after a change.
  size_t Look() const { return look; }
  /// The graphics card's number for it; uploads first when needed.
  unsigned Handle() const;

  /// What is drawn from here on belongs to a new picture.
  static void BeginPicture();
  /// Takes the package's textures that the present picture doesn't show off the graphics card. They come back by
  /// themselves.
  static void FreeUnused();
  /// The graphics driver is gone with all that it held.
  static void ForgetAll();

 private:
  Texture();
  void Free() const;

  struct Part {
    Box pixels;
    std::optional<Color> color;
  };
  std::optional<Color> FindColor(const Box& part) const;
  struct Pixels;
  static Pixels Decode(std::string_view encoded);
  void Take(Pixels read) const;

  size_t look;
  int width = 0, height = 0;
  Format format = Format::Color;
  std::string file;
  mutable std::vector<uint8_t> pixels;
  mutable std::vector<Part> watched;
  mutable unsigned handle = 0;
  mutable bool isFailed = false;
  mutable bool isOpaque = false;
  mutable unsigned long lastPicture = 0;
};

}  // namespace engine
