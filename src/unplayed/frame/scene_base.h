#pragma once

#include <any>

#include "core/engine.h"
#include "engine/scene/component.h"

namespace Zeph::Scene {

/// What presents a scene: two steps at its start, then it is loaded.
class SceneBase : public Component {
 public:
  std::any Args;
  bool IsLoaded = false;

 protected:
  virtual void OnStartFirst() {}
  virtual void OnStart() {}

  void Start() final {
    OnStartFirst();
    OnStart();
    IsLoaded = true;
  }
};

}  // namespace Zeph::Scene
