#include "unplayed/core/transform_find_root.h"

#include "engine/app.h"
#include "engine/scene/scene.h"

namespace Zeph::TransformFindRoot {

std::vector<engine::Node*> FindRootObject() {
  std::vector<engine::Node*> found;
  for (const auto& scene : engine::App::Get().scenes.All()) {
    for (const auto& top : scene->Root().Children()) found.push_back(top.get());
  }
  return found;
}

}  // namespace Zeph::TransformFindRoot
