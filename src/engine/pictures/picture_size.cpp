#include "engine/pictures/picture_size.h"

#include <algorithm>
#include <cstddef>
#include <cstdint>

namespace engine {
namespace {

/// Two bytes, the higher one first.
int Number(std::string_view bytes, size_t at) {
  return static_cast<uint8_t>(bytes[at]) << 8 | static_cast<uint8_t>(bytes[at + 1]);
}

/// Its sizes have four bytes; a picture that needs them all is too large anyway.
PictureSize OfPng(std::string_view encoded) {
  const auto side = [&](size_t at) { return Number(encoded, at) ? INT32_MAX : Number(encoded, at + 2); };
  return {side(16), side(20)};
}

/// Goes from mark to mark as the decoder does, up to the one that begins the picture.
std::optional<PictureSize> OfJpeg(std::string_view encoded) {
  for (size_t at = 2; at + 9 < encoded.size();) {
    const int mark = Number(encoded, at++) - 0xff00;
    if (mark <= 0 || mark == 0xff) continue;  // filled up, or no mark at all
    ++at;
    if (mark == 0x01 || (mark >= 0xd0 && mark <= 0xd7)) continue;  // these stand alone
    const bool isTable = mark == 0xc4 || mark == 0xc8 || mark == 0xcc;
    if (mark >= 0xc0 && mark <= 0xcf && !isTable)
      return PictureSize{Number(encoded, at + 5), Number(encoded, at + 3)};
    at += static_cast<size_t>(std::max(Number(encoded, at), 2));
  }
  return {};
}

}  // namespace

std::optional<PictureSize> PictureSize::Claimed(std::string_view encoded) {
  if (encoded.starts_with("\x89PNG") && encoded.size() > 24) return OfPng(encoded);
  return encoded.starts_with("\xff\xd8") ? OfJpeg(encoded) : std::nullopt;
}

}  // namespace engine
