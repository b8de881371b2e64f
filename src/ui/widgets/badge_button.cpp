#include "ui/widgets/badge_button.h"

#include "engine/scene/node.h"
#include "engine/widgets/button.h"
#include "engine/widgets/image.h"
#include "ui/widgets/badge.h"

namespace Zeph {

Image* BadgeButton::ImgButton() {
  if (!sprButton && btn) sprButton = btn->node->Get<Image>();
  return sprButton.Get();
}

const std::string& BadgeButton::ButtonSpriteName() {
  const Image* image = sprButtonName.empty() ? ImgButton() : nullptr;
  if (image && image->GetSprite()) sprButtonName = image->GetSprite()->name;
  return sprButtonName;
}

}  // namespace Zeph
