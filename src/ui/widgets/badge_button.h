#pragma once

#include <string>

#include "core/engine.h"

namespace engine {
class Button;
class Image;
}  // namespace engine

namespace Zeph {

class Badge;

/// A button with its badge, as the footer keeps one for each tab.
class BadgeButton {
 public:
  BadgeButton() = default;
  BadgeButton(Ref<Button> button, Ref<Badge> mark) : btn(std::move(button)), badge(std::move(mark)) {}

  Ref<Button> btn;
  Ref<Badge> badge;

  /// The button's picture; none while there is no button.
  Image* ImgButton();
  /// The name of the sprite that the picture had when this was first called.
  const std::string& ButtonSpriteName();

 private:
  Ref<Image> sprButton;
  std::string sprButtonName;
};

}  // namespace Zeph
