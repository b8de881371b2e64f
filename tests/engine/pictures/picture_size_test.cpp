/*
 * Checks that a picture's size is read from its first bytes, without decoding it, and that a
 * texture claiming too much is refused on that ground.
 */
#include "engine/pictures/picture_size.h"

#include <gtest/gtest.h>

#include <string>

#include "engine/pictures/texture.h"
#include "tests/support/running_app.h"

using engine::PictureSize;

namespace {

/// Up to the mark that begins the picture, as a decoder reads it: tables, marks that stand alone, bytes between.
std::string JpegHead(int width, int height) {
  using std::string_literals::operator""s;
  // The high byte comes first: 700 becomes 2 and 188.
  const auto number = [](int side) { return std::string{static_cast<char>(side >> 8), static_cast<char>(side)}; };
  // The s suffix keeps the zero bytes; a plain literal would end at the first of them.
  return "\xff\xd8\xff\xe0\0\x0b\xff\xc0\0\x11\x08\0\1\0\1"s +
         "\xff\xc4\0\4ab\xff\xd0 ?\xff\0\xff\xff\xff\xc2\0\x11\x08"s + number(height) + number(width) +
         std::string(20, '\3');
}

TEST(PictureSizeTest, AJpegIsReadAsADecoderReadsIt) {
  const auto size = PictureSize::Claimed(JpegHead(12000, 700));
  ASSERT_TRUE(size);
  EXPECT_EQ(size->width, 12000);
  EXPECT_EQ(size->height, 700);
  // Nothing at all, another format, and a head cut off before its size: each gives no size instead
  // of a wrong one.
  for (const std::string& other : {std::string(), std::string("BM1234567890"), JpegHead(1, 1).substr(0, 30)}) {
    EXPECT_FALSE(PictureSize::Claimed(other));
  }
}

TEST_F(RunningApp, APictureThatClaimsTooMuchIsRefusedBeforeItTakesRoom) {
  const std::string png = "\x89PNG\r\n\x1a\n" + std::string(8, '?');
  // One side that is too long is enough, however short the other.
  for (const std::string& claimed : {JpegHead(12000, 12000), png + std::string("\0\0\x20\0\0\0\0\1", 8) + "?",
                                     png + std::string("\0\0\0\1\x7f\0\0\0", 8) + "?"}) {
    EXPECT_FALSE(engine::Texture::FromEncoded(claimed));
    EXPECT_EQ(TakeLog(), std::vector<std::string>{"Picture: it is larger than any screen"});
  }
}

}  // namespace
