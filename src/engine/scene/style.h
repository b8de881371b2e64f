#pragma once

#include <map>
#include <string>
#include <string_view>

#include "engine/base/geometry.h"

namespace engine {

class Package;

struct TextStyle {
  enum class Face { Serif, Sans };
  Face face = Face::Sans;  // serif: what people say or write; sans: what one presses
  float size = 26;
  int weight = 400;
  float lineHeight = 0;  // 0: as the face wants it
  Color color = Black;
};

/// The style sheet (style.xml): colours, type, and the look of each kind of control, by name.
class Styles {
 public:
  explicit Styles(const Package& package);

  /// A palette name, "#rrggbb", "#rrggbbaa" or an HTML colour name; a palette name may carry an alpha: "yami/0.6".
  /// Answers whether the text could be read.
  bool ReadColor(std::string_view text, Color& color) const;
  Color ColorNamed(std::string_view name) const;
  const TextStyle& Text(std::string_view name) const;

  /// The look of a control: Look("button", "primary") are the attributes of <button name="primary" .../>.
  using Attributes = std::map<std::string, std::string, std::less<>>;
  const Attributes& Look(std::string_view control, std::string_view name) const;
  bool HasLook(std::string_view control, std::string_view name) const;

 private:
  std::map<std::string, Color, std::less<>> colors;
  std::map<std::string, TextStyle, std::less<>> texts;
  std::map<std::string, Attributes, std::less<>> looks;  // "button primary"
};

/// HTML colours: "#rgb", "#rrggbb", "#rrggbbaa", and the common names.
bool ReadHtmlColor(std::string_view text, Color& color);

}  // namespace engine
