#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/geometry.h"

namespace engine {

/// Text with its tags taken out, and what they say about its parts.
///
///   <color=#ff3f5a>red</color>  <color=umi>by name</color>  <size=40>large</size>  <b>bold</b>
///
/// A tag works as one of a pair; pairs may cross. Whatever isn't part of a working pair is text and stays visible.
struct MarkedText {
  struct Part {
    int begin = 0, end = 0;  // UTF-16 units of the plain text
    std::optional<Color> color;
    std::optional<float> size;
    bool isBold = false;
  };
  std::u16string plain;
  std::vector<Part> parts;  // cover the whole text, in order
};

using ColorReader = std::function<bool(std::string_view, Color&)>;
MarkedText ReadMarkup(std::string_view text, const ColorReader& readColor);

/// Without any markup.
MarkedText PlainText(std::string_view text);

}  // namespace engine
