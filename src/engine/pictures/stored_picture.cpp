/*
 * Packs pixels or a whole JPEG behind a head of eight bytes, and unpacks them again. Writing drops
 * the alpha of an opaque picture, and reading puts it back. Read checks the sides, the kind and
 * the claimed size before it makes room, then leaves damage inside the frame to Zstandard's
 * checksum. Failures are thrown as runtime errors.
 */
#include "engine/pictures/stored_picture.h"

#include <zstd.h>

#include <cstring>
#include <memory>
#include <stdexcept>

namespace engine {
namespace {

// "Pic", the kind, width and height, then a Zstandard frame, which has a checksum of its own. No bit turns one kind
// into another.
constexpr std::string_view mark = "Pic";
// The kind settles what the frame holds: four bytes a pixel, three bytes a pixel, or a JPEG file.
enum Kind : char { CLEAR = 'A', OPAQUE = 'O', JPEG = 'J' };

size_t Expect(size_t result) {
  if (ZSTD_isError(result)) throw std::runtime_error(ZSTD_getErrorName(result));
  return result;
}

std::string WriteFrame(Kind kind, int width, int height, std::string_view content) {
  // The highest one takes seven times as long to write, and saves a twentieth.
  constexpr int level = 11;
  std::string bytes(mark);
  bytes += kind;
  for (const int side : {width, height}) {
    // The lower byte goes first, as ReadHead expects: 300 becomes 44 and 1.
    bytes += static_cast<char>(side & 255);
    bytes += static_cast<char>(side >> 8);
  }
  // Room for the worst case; what the frame doesn't fill is cut off below.
  bytes.resize(StoredPicture::HEAD + ZSTD_compressBound(content.size()));
  const std::unique_ptr<ZSTD_CCtx, decltype([](ZSTD_CCtx* each) { ZSTD_freeCCtx(each); })> packer(
      ZSTD_createCCtx());
  Expect(ZSTD_CCtx_setParameter(packer.get(), ZSTD_c_compressionLevel, level));
  Expect(ZSTD_CCtx_setParameter(packer.get(), ZSTD_c_checksumFlag, 1));
  // Compressing in one go also writes the content's size into the frame, and SizeOf depends on
  // that.
  const size_t size = Expect(ZSTD_compress2(packer.get(), bytes.data() + StoredPicture::HEAD,
                                            bytes.size() - StoredPicture::HEAD, content.data(), content.size()));
  bytes.resize(StoredPicture::HEAD + size);
  return bytes;
}

/// How much the frame claims to hold.
unsigned long long SizeOf(std::string_view frame) { return ZSTD_getFrameContentSize(frame.data(), frame.size()); }

/// There is room for just what it claims to hold.
void ReadFrame(std::string_view frame, void* target) {
  // More bytes may follow the frame, and ZSTD_decompress would take them for another one, so its
  // end is looked up first.
  const size_t size = Expect(ZSTD_findFrameCompressedSize(frame.data(), frame.size()));
  const size_t room = SizeOf(frame);
  Expect(ZSTD_decompress(target, room, frame.data(), size));
}

/// Opaque pixels lie at the end of their room, and are spread out from its beginning.
void AddAlpha(std::vector<uint8_t>& pixels) {
  const size_t count = pixels.size() / 4;
  uint8_t* to = pixels.data();
  const uint8_t* from = to + count;
  // Writing never overtakes reading: pixel i ends at 4i + 4, and the next one is read from count +
  // 3i + 3. Near the end both overlap, hence memmove: of 4 pixels the last moves from byte 13 to
  // byte 12.
  for (size_t i = 0; i < count; ++i, to += 4, from += 3) {
    std::memmove(to, from, 3);
    to[3] = 255;
  }
}

}  // namespace

bool StoredPicture::Is(std::string_view bytes) { return bytes.size() >= HEAD && bytes.starts_with(mark); }

StoredPicture StoredPicture::ReadHead(std::string_view bytes) {
  StoredPicture picture;
  if (!Is(bytes)) return picture;
  const auto number = [&](size_t at) {
    return static_cast<uint8_t>(bytes[at]) | static_cast<uint8_t>(bytes[at + 1]) << 8;
  };
  picture.width = number(4);
  picture.height = number(6);
  return picture;
}

StoredPicture StoredPicture::Read(std::string_view bytes) {
  StoredPicture picture = ReadHead(bytes);
  const size_t count = static_cast<size_t>(picture.width) * static_cast<size_t>(picture.height);
  if (count == 0 || picture.width > LONGEST_SIDE || picture.height > LONGEST_SIDE)
    throw std::runtime_error("it is no picture");
  const char kind = bytes[mark.size()];
  const std::string_view frame = bytes.substr(HEAD);
  const size_t expected = kind == CLEAR ? count * 4 : count * 3;
  // A frame that is unreadable or doesn't tell its size yields a number near the largest of 64
  // bits, and fails either test. So no more than 4096 * 4096 * 4 bytes are ever reserved for
  // pixels.
  const bool isRight = kind == JPEG ? SizeOf(frame) <= expected + 4096 : SizeOf(frame) == expected;
  if (!isRight || (kind != CLEAR && kind != OPAQUE && kind != JPEG))
    throw std::runtime_error("it has another size than it says");
  picture.isOpaque = kind != CLEAR;
  if (kind == JPEG) {
    picture.jpeg.resize(SizeOf(frame));
    ReadFrame(frame, picture.jpeg.data());
    return picture;
  }
  picture.pixels.resize(count * 4);
  // Opaque content starts a quarter into the room, where AddAlpha looks for it: with 4 pixels,
  // bytes 4 to 15 of 16.
  ReadFrame(frame, picture.pixels.data() + (picture.isOpaque ? count : 0));
  if (picture.isOpaque) AddAlpha(picture.pixels);
  return picture;
}

std::string StoredPicture::Write(int width, int height, std::span<const uint8_t> pixels) {
  bool isOpaque = true;
  // One pixel with an alpha below 255 is enough to keep all four channels.
  for (size_t i = 3; i < pixels.size(); i += 4) isOpaque &= pixels[i] == 255;
  std::string content(reinterpret_cast<const char*>(pixels.data()), pixels.size());
  if (isOpaque) {
    for (size_t i = 0; i < pixels.size() / 4; ++i) std::memcpy(&content[i * 3], &pixels[i * 4], 3);
    content.resize(pixels.size() / 4 * 3);
  }
  return WriteFrame(isOpaque ? OPAQUE : CLEAR, width, height, content);
}

std::string StoredPicture::WriteJpeg(int width, int height, std::string_view jpeg) {
  return WriteFrame(JPEG, width, height, jpeg);
}

}  // namespace engine
