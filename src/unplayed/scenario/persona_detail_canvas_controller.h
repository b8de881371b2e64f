#pragma once

#include "core/engine.h"
#include "engine/scene/component.h"

namespace engine {
class Button;
}

namespace Zeph::Novel {

/// One of a story's people from near, with a button for each face. Closed, it is empty for the next one: of its
/// buttons only those that stand first and are called "CloseButton" stay.
class PersonaDetailCanvasController : public Component {
 public:
  Ref<Button> closeButton;

  void OnCloseButtonClick();
  void Wire(Wires& w) override;

 protected:
  void Awake() override;
};

}  // namespace Zeph::Novel
