#pragma once

#include <vector>

#include "engine/app.h"
#include "engine/scene/node.h"
#include "engine/scene/scene.h"

namespace Zeph::SceneObjectExtension {

/// Every active component of the loaded scenes that is a T.
template <class T>
std::vector<T*> FindObjectOfInterface() {
  return engine::App::Get().scenes.FindAll<T>();
}

/// The layer on which an object is drawn, with all that is below it when asked for.
inline void SetLayer(engine::Node* object, int layerNo, bool needSetChildren) {
  if (!object) return;
  object->renderLayer = layerNo;
  if (!needSetChildren) return;
  for (const auto& child : object->Children()) SetLayer(child.get(), layerNo, true);
}

}  // namespace Zeph::SceneObjectExtension
