#pragma once

#include "core/engine.h"
#include "engine/pictures/sprite.h"
#include "engine/scene/component.h"

namespace engine {
class Button;
class Image;
}  // namespace engine

namespace Zeph {

/// A work that one can tap, by its logo.
class CellIp : public Component {
 public:
  Ref<Button> button;
  Ref<Image> image;

  void SetButton(Action func);
  void SetIpImage(SpriteRef sprite);
  void Wire(Wires& w) override;
};

}  // namespace Zeph
