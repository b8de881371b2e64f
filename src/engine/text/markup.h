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
    friend bool operator==(const Part&, const Part&) = default;
  };
  /// How a word is read: small signs that stand above it.
  struct Reading {
    int begin = 0, end = 0;  // of the word
    std::u16string signs;
    friend bool operator==(const Reading&, const Reading&) = default;
  };
  std::u16string plain;
  std::vector<Part> parts;        // cover the whole text, in order
  std::vector<Reading> readings;  // in order

  /// Replaces each such placeholder, as "{user}", by these words. They aren't read as markup.
  void PutIn(std::string_view sign, std::string_view words);

  friend bool operator==(const MarkedText&, const MarkedText&) = default;

 private:
  void Replace(size_t begin, size_t end, std::u16string_view next);
  friend void TakeReadings(MarkedText& text);
};

using ColorReader = std::function<bool(std::string_view, Color&)>;
MarkedText ReadMarkup(std::string_view text, const ColorReader& readColor);

/// Without any markup.
MarkedText PlainText(std::string_view text);

/// Takes out readings: {便箋:びんせん}. The word stays. Only whole marks on one line are such; any other brace or
/// colon is text.
void TakeReadings(MarkedText& text);

}  // namespace engine
