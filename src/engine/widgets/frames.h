#pragma once

#include <vector>

#include "engine/render/sprite.h"
#include "engine/scene/component.h"

namespace engine {

class Image;

/// Shows one sprite after the other on its node's image, in a ring, from the first one each time it is shown.
class Frames : public Component {
 public:
  std::vector<SpriteRef> sprites;
  float seconds = 0.13f;
  /// Stays clear this long: who waits only a moment isn't told that there was a wait.
  float delay = 0;

 protected:
  void OnEnable() override;
  void Update() override;

 private:
  void Show();

  double time = 0;
};

}  // namespace engine
