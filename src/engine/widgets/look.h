#pragma once

#include <string>
#include <string_view>

#include "engine/pictures/sprite.h"
#include "engine/scene/style.h"

namespace engine {

/// A control's style, read attribute by attribute. style.xml says what each of them means, and
/// tools/pack/styles.cpp knows which there are.
class Look {
 public:
  Look(std::string_view control, std::string_view name);

  bool Has(std::string_view attribute) const { return attributes.contains(attribute); }
  std::string Text(std::string_view attribute, std::string_view missing = {}) const;
  float Number(std::string_view attribute, float missing = 0) const;
  Vec2 Pair(std::string_view attribute, Vec2 missing = {}) const;
  Color Tint(std::string_view attribute, Color missing = White) const;
  SpriteRef Picture(std::string_view attribute) const;

 private:
  const Styles::Attributes& attributes;
};

}  // namespace engine
