#pragma once

#include <vector>

#include "engine/app.h"
#include "engine/scene/scene.h"

namespace Zeph::SceneObjectExtension {

/// Every active component of the loaded scenes that is a T.
template <class T>
std::vector<T*> FindObjectOfInterface() {
  return engine::App::Get().scenes.FindAll<T>();
}

}  // namespace Zeph::SceneObjectExtension
