#pragma once

#include <vector>

#include "engine/pictures/sprite.h"
#include "engine/scene/component.h"

namespace engine {

class Image;

/// Shows one sprite after the other on its node's image, in a ring, from the first one each time it is shown.
class Frames : public Component {
 public:
  std::vector<SpriteRef> sprites;
  float seconds = 0.13f;
  /// Seconds for which nothing is shown, so that a short wait doesn't flash up.
  float delay = 0;

 protected:
  void OnEnable() override;
  void Update() override;

 private:
  void Show();

  double time = 0;
};

}  // namespace engine
