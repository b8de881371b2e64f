#pragma once

#include <cstdint>
#include <future>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/geometry.h"
#include "engine/pictures/stored_picture.h"

namespace engine {

/// Pixels that the renderer can show. They are read and handed to the graphics card when first drawn, so that a
/// game without a picture never pays for them; no copy of them stays here.
class Texture {
 public:
  enum class Format { Color, Alpha };  // premultiplied colour; coverage alone (text)

  /// A picture file of the package; its size is known before its pixels are. Everybody who asks for the same file
  /// shares one texture.
  static std::shared_ptr<Texture> FromFile(const std::string& file, int width, int height);
  /// What a picture file holds (as the package stores it, PNG, JPEG); none when it can't be read.
  static std::shared_ptr<Texture> FromEncoded(std::string_view encoded);
  /// The same, but it stays packed, in a tenth of the room, until it is to be seen. The log calls it by the name.
  static std::shared_ptr<Texture> FromPacked(const std::string& name, std::string encoded);
  static std::shared_ptr<Texture> FromPixels(int width, int height, Format format, std::vector<uint8_t> pixels);
  ~Texture();
  Texture(const Texture&) = delete;
  Texture& operator=(const Texture&) = delete;

  int Width() const { return width; }
  int Height() const { return height; }

  /// Replaces a part of it. In a coloured texture this changes what is already shown (a movie); in one of coverage
  /// it only adds (glyphs, as they are needed).
  void Update(int x, int y, int partWidth, int partHeight, const uint8_t* part);

  /// Checks, when the picture is read, whether this part has a single colour. The stretched parts of sprites often
  /// do, and plain colour is drawn much faster than a texture.
  void Watch(const Box& part);
  /// The colour of a watched part, when it has only one.
  std::optional<Color> ColorOf(const Box& part) const;

  // ---- for the renderer

  /// Whether there is something to draw. A file that nobody has read yet is noted for the next ReadWanted.
  bool IsReadable();
  /// Reads what was wanted, all files side by side; answers whether there were any. One that can't be read is
  /// logged once and draws as nothing.
  static bool ReadWanted();
  /// Begins to read a file beside the game, for a page that is about to come. Until that page ends, nobody frees
  /// it.
  static void ReadAhead(const std::shared_ptr<Texture>& texture);
  /// Nobody will see it for a while: its pixels go until they are wanted again. Answers whether they have gone;
  /// what the last picture shows stays.
  bool PutAway();
  /// Whether it takes memory, here or on the graphics card.
  bool IsHeld() const { return handle || !pixels.empty() || coming.valid(); }
  /// Nothing shines through. Known from the moment it is readable.
  bool IsOpaque() const { return isOpaque; }
  /// A number that is unique to this texture and changes with its pixels.
  size_t Look() const { return look; }
  /// The graphics card's number for it; uploads first when needed.
  unsigned Handle();

  /// Begins a new picture: FreeUnused counts them, also those that somebody without a screen doesn't draw.
  static void BeginPicture(bool isDrawn = true);
  /// Frees the package's textures that aren't shown a few pictures later: by then the next page stands, with all
  /// that frames it. What was read ahead is spared once. Freed textures are read again when they are drawn.
  static void FreeUnused();
  /// Forgets all files, because another package may follow.
  static void ForgetFiles();
  /// Forgets what the graphics driver held, because the driver is gone.
  static void ForgetAll();

 private:
  Texture();
  void Hold();
  void Free();

  struct Part {
    Box pixels;
    std::optional<Color> color;
  };
  std::optional<Color> FindColor(const Box& part) const;
  static StoredPicture Decode(std::string_view encoded);
  static StoredPicture DecodeForeign(std::string_view encoded);
  static void FreeOld();
  static void SendAhead();
  void BeginReading(std::launch way);
  bool IsBeingRead() const;
  void EndReading();
  void Allocate();
  void Take(StoredPicture read);

  size_t look;
  int width = 0, height = 0;
  Format format = Format::Color;
  std::string file;
  std::shared_ptr<const std::string> packed;  // what is in it, when it is no file of the package
  std::future<StoredPicture> coming;
  std::vector<uint8_t> pixels;
  std::vector<Part> watched;
  unsigned handle = 0;
  bool isListed = false;  // where only the main thread may look
  bool isFailed = false;
  bool isOpaque = false;
  unsigned long lastPicture = 0;
};

}  // namespace engine
