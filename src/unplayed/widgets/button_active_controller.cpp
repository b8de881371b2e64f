/*
 * Sets a button's state and its look in two separate steps, so that a page can have the look
 * alone. A node without a Button is left as it is.
 */
#include "unplayed/widgets/button_active_controller.h"

#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/widgets/button.h"

namespace Zeph {
namespace {

const Kind<ButtonActiveController> kind("ButtonActiveController");

}  // namespace

void ButtonActiveController::ButtonIsEnable(bool isEnable, SpriteRef changeSprite, bool noChangeTextColor) {
  if (auto* button = node->Get<Button>()) button->SetEnabled(isEnable);
  ButtonIsEnableColor(isEnable, std::move(changeSprite), noChangeTextColor);
}

void ButtonActiveController::ButtonIsEnableColor(bool isEnable, SpriteRef changeSprite, bool noChangeTextColor) {
  auto* button = node->Get<Button>();
  if (!button) return;
  // Must come before the sprite is moved away below. Switched off with a sprite, the picture isn't
  // dimmed, but the words are unless noChangeTextColor is set.
  button->SetDimmed(!isEnable && !changeSprite, !isEnable && !noChangeTextColor);
  if (changeSprite) button->SetSprite(std::move(changeSprite));
}

}  // namespace Zeph
