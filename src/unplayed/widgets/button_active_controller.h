#pragma once

#include "core/engine.h"
#include "engine/pictures/sprite.h"
#include "engine/scene/component.h"

namespace Zeph {

/// Switches the button beside it on and off for a page, with the look that the button's style has for it.
class ButtonActiveController : public Component {
 public:
  /// A sprite replaces the button's picture instead of dimming it. The words may keep their colour.
  void ButtonIsEnable(bool isEnable, SpriteRef changeSprite = {}, bool noChangeTextColor = false);
  /// Only the look: the button stays tappable.
  void ButtonIsEnableColor(bool isEnable, SpriteRef changeSprite = {}, bool noChangeTextColor = false);
};

}  // namespace Zeph
