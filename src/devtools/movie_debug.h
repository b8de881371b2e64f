#pragma once

#include "core/engine.h"
#include "engine/scene/component.h"

namespace engine {
class Button;
}

namespace Zeph {

/// For developers: folds the movies of a page away, and shows them again.
class MovieDebug : public Component {
 public:
  Ref<Button> DebugButton;
  Ref<Node> MovieManager;

  void OnPushMovieDebugButton();

  void Wire(Wires& w) override;

 protected:
  void Awake() override;
};

}  // namespace Zeph
