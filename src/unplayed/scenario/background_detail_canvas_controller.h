#pragma once

#include "core/engine.h"
#include "engine/scene/component.h"

namespace engine {
class Button;
}

namespace Zeph::Novel {

/// A panel that tells of a place, until its button closes it.
class BackgroundDetailCanvasController : public Component {
 public:
  Ref<Button> closeButton;

  void OnCloseButtonClick();
  void Wire(Wires& w) override;

 protected:
  void Awake() override;
};

}  // namespace Zeph::Novel
