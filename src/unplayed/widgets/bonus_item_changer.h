#pragma once

#include "core/engine.h"
#include "engine/pictures/sprite.h"
#include "engine/scene/component.h"

namespace engine {
class Image;
}

namespace Zeph {

/// Shows the item that is given as a bonus.
class BonusItemChanger : public Component {
 public:
  Ref<Image> imgItem;

  /// Without a sprite it shows the last one.
  void SetImage(SpriteRef sprite);
  void HideImage();

  void Wire(Wires& w) override;
};

}  // namespace Zeph
