/*
 * Switches the button on its own node on or off together with its look. ButtonIsEnable does both,
 * ButtonIsEnableColor only the look; without a button neither does anything.
 */
#include "ui/input/button_active_controller.h"

#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/widgets/button.h"

namespace Zeph {
namespace {

const Kind<ButtonActiveController> kind("ButtonActiveController");

}  // namespace

void ButtonActiveController::ButtonIsEnable(bool isEnable, SpriteRef changeSprite, bool noChangetextColor) {
  if (auto* button = node->Get<Button>()) button->SetEnabled(isEnable);
  ButtonIsEnableColor(isEnable, std::move(changeSprite), noChangetextColor);
}

void ButtonActiveController::ButtonIsEnableColor(bool isEnable, SpriteRef changeSprite, bool noChangetextColor) {
  auto* button = node->Get<Button>();
  if (!button) return;
  // A sprite given by the caller takes the place of the first dimming, while the text dims unless
  // noChangetextColor is set.
  button->SetDimmed(!isEnable && !changeSprite, !isEnable && !noChangetextColor);
  if (changeSprite) button->SetSprite(std::move(changeSprite));
}

}  // namespace Zeph
