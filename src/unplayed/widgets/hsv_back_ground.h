#pragma once

#include <memory>

#include "core/engine.h"
#include "engine/scene/component.h"

namespace engine {
class Material;
}

namespace Zeph {

/// Turns the colours of its node's picture round and round.
class HSVBackGround : public Component {
 public:
  /// Degrees.
  float angle = 0;

 protected:
  void Awake() override;
  void Update() override;

 private:
  std::shared_ptr<Material> material;
};

}  // namespace Zeph
