/*
 * Checks that a picture written by StoredPicture comes back the same, and that damage to it is
 * noticed. Small opaque, translucent and JPEG-holding pictures are written, altered bit by bit or
 * cut short, and read again.
 */
#include "engine/pictures/stored_picture.h"

#include <gtest/gtest.h>

#include <stdexcept>

using engine::StoredPicture;

namespace {

constexpr int width = 9, height = 7;

/// Glass in changing colours, or a wall.
std::vector<uint8_t> Pixels(bool isOpaque) {
  std::vector<uint8_t> pixels;
  // 63 pixels fit into the uint8_t counter. Alpha runs from 100 to 162 in the glass and stays
  // above each colour value.
  for (uint8_t i = 0; i < width * height; ++i) {
    pixels.insert(pixels.end(),
                  {i, static_cast<uint8_t>(i / 2), 7, static_cast<uint8_t>(isOpaque ? 255 : 100 + i)});
  }
  return pixels;
}

TEST(StoredPictureTest, ComesBackAsItWas) {
  for (const bool isOpaque : {true, false}) {
    const auto pixels = Pixels(isOpaque);
    const std::string padding(15, '\0');  // as deciphering leaves it
    // Read has to find the end by itself and ignore the zeros behind it.
    const auto picture = StoredPicture::Read(StoredPicture::Write(width, height, pixels) + padding);
    EXPECT_EQ(picture.width, width);
    EXPECT_EQ(picture.height, height);
    EXPECT_EQ(picture.isOpaque, isOpaque);
    EXPECT_EQ(picture.pixels, pixels);
  }
}

TEST(StoredPictureTest, OneWrongBitOrAMissingEndIsRefused) {
  const std::string jpeg = "what a JPEG holds, and what it holds, and what it holds";
  for (const std::string& whole :
       {StoredPicture::Write(width, height, Pixels(true)), StoredPicture::Write(width, height, Pixels(false)),
        StoredPicture::WriteJpeg(width, height, jpeg)}) {
    const auto good = StoredPicture::Read(whole);
    for (size_t bit = 0; bit < whole.size() * 8; ++bit) {
      std::string damaged = whole;
      // The shift binds tighter than the xor: bit 10 flips the 4 in byte 1.
      damaged[bit / 8] = static_cast<char>(damaged[bit / 8] ^ 1 << bit % 8);
      try {
        const auto read = StoredPicture::Read(damaged);
        // A JPEG has its size in itself, too; whoever decodes it compares them.
        const bool isOtherSize = !read.jpeg.empty() && (read.width != width || read.height != height);
        // A flipped bit may go unrefused if what is read equals the undamaged picture.
        EXPECT_TRUE(isOtherSize || (read.pixels == good.pixels && read.jpeg == good.jpeg)) << "bit " << bit;
      } catch (const std::runtime_error&) {
      }
    }
    // Each shorter beginning has to throw, from the empty string to the one that lacks a single
    // byte.
    for (size_t size = 0; size < whole.size(); ++size) {
      EXPECT_THROW(StoredPicture::Read(whole.substr(0, size)), std::runtime_error) << size;
    }
  }
}

}  // namespace
