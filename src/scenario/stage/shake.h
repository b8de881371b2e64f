#pragma once

#include "core/engine.h"
#include "engine/base/geometry.h"
#include "engine/scene/component.h"
#include "engine/scene/tween.h"

namespace Zeph::Novel {

/// Moves its node about its place, more and more and then less, and gives the place back.
class Shake : public Component {
 public:
  enum class Way { Both = 0, Vertical = 1, Horizontal = 2 };

  /// A person is only moved sideways and down, never up from the ground.
  void Begin(float strength, float seconds, Way way, bool isPersona);

 protected:
  void OnDisable() override;

 private:
  void Step(float strength, float most, Way way, bool isPersona);
  void GoHome();

  Vec3 home;
  Tween tween;
};

}  // namespace Zeph::Novel
