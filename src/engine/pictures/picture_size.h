#pragma once

#include <optional>
#include <string_view>

namespace engine {

struct PictureSize {
  int width = 0, height = 0;

  /// What a PNG or a JPEG claims in its head, before anybody makes room for it. None for anything else.
  static std::optional<PictureSize> Claimed(std::string_view encoded);
};

}  // namespace engine
