#pragma once

#include <optional>
#include <string>

#include "engine/pictures/sprite.h"

namespace Zeph {

/// What a dialog's button shows: words, a picture in place of the usual sheet, or both. A picture alone gets the
/// words that the dialog has for it.
struct ButtonFace {
  ButtonFace(const char* words) : text(words) {}
  ButtonFace(std::string words, engine::SpriteRef picture = {})
      : text(std::move(words)), sprite(std::move(picture)) {}
  ButtonFace(engine::SpriteRef picture) : sprite(std::move(picture)) {}

  std::optional<std::string> text;
  engine::SpriteRef sprite;
};

}  // namespace Zeph
