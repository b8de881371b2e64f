/*
 * Packs pictures into a small head and an LZ4 frame, and unpacks them again. Write drops the alpha
 * channel when every pixel is opaque, and WriteJpeg stores the given bytes as they are; both end
 * in WriteFrame. Read checks the head and the size the frame claims before it makes room, then
 * either restores four bytes per pixel or hands back the JPEG bytes undecoded.
 */
#include "engine/render/stored_picture.h"

#include <lz4frame.h>

#include <cstring>
#include <memory>
#include <stdexcept>

namespace engine {
namespace {

// "Pic", the kind, width and height, then an LZ4 frame, which has checksums of its own. No bit turns one kind into
// another.
constexpr std::string_view mark = "Pic";
enum Kind : char { CLEAR = 'A', OPAQUE = 'O', JPEG = 'J' };

// LZ4F returns sizes and errors in the same number; this turns the errors into exceptions.
size_t Expect(size_t result) {
  if (LZ4F_isError(result)) throw std::runtime_error(LZ4F_getErrorName(result));
  return result;
}

std::string WriteFrame(Kind kind, int width, int height, std::string_view content) {
  LZ4F_preferences_t wishes = LZ4F_INIT_PREFERENCES;
  wishes.frameInfo.blockSizeID = LZ4F_max4MB;
  // FrameReader takes the size from here, before anything is decompressed.
  wishes.frameInfo.contentSize = content.size();
  wishes.frameInfo.contentChecksumFlag = LZ4F_contentChecksumEnabled;
  wishes.compressionLevel = 9;
  std::string bytes(mark);
  bytes += kind;
  for (const int side : {width, height}) {
    // Low byte first: 600 becomes 88 and 2, as 2 * 256 + 88. A side must fit 16 bits.
    bytes += static_cast<char>(side & 255);
    bytes += static_cast<char>(side >> 8);
  }
  // Makes room for the worst case; the resize after compressing cuts off what wasn't needed.
  bytes.resize(StoredPicture::HEAD + LZ4F_compressFrameBound(content.size(), &wishes));
  const size_t size =
      Expect(LZ4F_compressFrame(bytes.data() + StoredPicture::HEAD, bytes.size() - StoredPicture::HEAD,
                                content.data(), content.size(), &wishes));
  bytes.resize(StoredPicture::HEAD + size);
  return bytes;
}

class FrameReader {
 public:
  explicit FrameReader(std::string_view bytes) : rest(bytes) {
    LZ4F_dctx* made = nullptr;
    Expect(LZ4F_createDecompressionContext(&made, LZ4F_VERSION));
    // Owned at once, so that it is freed even if reading the frame's info throws.
    context.reset(made);
    LZ4F_frameInfo_t about{};
    size_t used = rest.size();
    Expect(LZ4F_getFrameInfo(made, &about, rest.data(), &used));
    // The call has set `used` to the length of the frame's header, and decompression must go on
    // right behind it.
    rest.remove_prefix(used);
    size = about.contentSize;
  }

  size_t Size() const { return size; }

  /// There is room for just what it claims to hold.
  void ReadTo(void* target) {
    auto* to = static_cast<char*>(target);
    // stableDst promises that output already written stays in place, so LZ4 may refer back to it
    // without a copy of its own.
    const LZ4F_decompressOptions_t options{.stableDst = 1, .skipChecksums = 0, .reserved1 = 0, .reserved0 = 0};
    for (size_t room = size, missing = 1; missing != 0;) {
      size_t made = room, used = rest.size();
      missing = Expect(LZ4F_decompress(context.get(), to, &made, rest.data(), &used, &options));
      // No progress with more still expected means that the input has run out or the room is full;
      // without this the loop would never end.
      if (missing != 0 && made == 0 && used == 0) throw std::runtime_error("its end is missing");
      to += made;
      room -= made;
      rest.remove_prefix(used);
    }
  }

 private:
  std::unique_ptr<LZ4F_dctx, decltype([](LZ4F_dctx* each) { LZ4F_freeDecompressionContext(each); })> context;
  std::string_view rest;
  size_t size = 0;
};

/// Opaque pixels lie at the end of their room, and are spread out from its beginning.
void AddAlpha(std::vector<uint8_t>& pixels) {
  const size_t count = pixels.size() / 4;
  uint8_t* to = pixels.data();
  const uint8_t* from = to + count;
  for (size_t i = 0; i < count; ++i, to += 4, from += 3) {
    // Two pixels fill 8 bytes, with colours in bytes 2 to 7. The first moves to 0 to 2, the second
    // from 5 to 7 down to 4 to 6. Reading stays ahead of writing, but the last pixels overlap
    // their targets, hence memmove.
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
    // Without the unsigned casts, bytes from 128 up could count as negative.
    return static_cast<uint8_t>(bytes[at]) | static_cast<uint8_t>(bytes[at + 1]) << 8;
  };
  picture.width = number(4);
  picture.height = number(6);
  return picture;
}

StoredPicture StoredPicture::Read(std::string_view bytes) {
  StoredPicture picture = ReadHead(bytes);
  const size_t count = static_cast<size_t>(picture.width) * static_cast<size_t>(picture.height);
  // Limits the sides before the count decides how much memory is taken.
  if (count == 0 || picture.width > LONGEST_SIDE || picture.height > LONGEST_SIDE)
    throw std::runtime_error("it is no picture");
  const char kind = bytes[mark.size()];
  FrameReader frame(bytes.substr(HEAD));
  const size_t expected = kind == CLEAR ? count * 4 : count * 3;
  // Raw pixels must match exactly. A JPEG's length can't be foretold, so it just has a ceiling: 10
  // by 10 pixels allow 300 + 4096 bytes.
  const bool isRight = kind == JPEG ? frame.Size() <= expected + 4096 : frame.Size() == expected;
  if (!isRight || (kind != CLEAR && kind != OPAQUE && kind != JPEG))
    throw std::runtime_error("it has another size than it says");
  picture.isOpaque = kind != CLEAR;
  if (kind == JPEG) {
    picture.jpeg.resize(frame.Size());
    frame.ReadTo(picture.jpeg.data());
    return picture;
  }
  picture.pixels.resize(count * 4);
  // Opaque pixels go to the end of the room, where AddAlpha expects them: for 100 pixels, bytes
  // 100 to 399 of 400.
  frame.ReadTo(picture.pixels.data() + (picture.isOpaque ? count : 0));
  if (picture.isOpaque) AddAlpha(picture.pixels);
  return picture;
}

// Expects four bytes per pixel with alpha last, and doesn't compare their number with width and
// height.
std::string StoredPicture::Write(int width, int height, std::span<const uint8_t> pixels) {
  bool isOpaque = true;
  for (size_t i = 3; i < pixels.size(); i += 4) isOpaque &= pixels[i] == 255;
  std::string content(reinterpret_cast<const char*>(pixels.data()), pixels.size());
  if (isOpaque) {
    // Copies from the caller's pixels rather than within content, so source and target never
    // overlap.
    for (size_t i = 0; i < pixels.size() / 4; ++i) std::memcpy(&content[i * 3], &pixels[i * 4], 3);
    content.resize(pixels.size() / 4 * 3);
  }
  return WriteFrame(isOpaque ? OPAQUE : CLEAR, width, height, content);
}

std::string StoredPicture::WriteJpeg(int width, int height, std::string_view jpeg) {
  return WriteFrame(JPEG, width, height, jpeg);
}

}  // namespace engine
