#include "unplayed/frame/scene_manager_util.h"

#include "engine/app.h"
#include "engine/scene/scene.h"

namespace Zeph {

std::vector<engine::Scene*> SceneManagerUtil::GetAllActiveScenes() {
  std::vector<engine::Scene*> found;
  for (const auto& scene : engine::App::Get().scenes.All()) found.push_back(scene.get());
  return found;
}

}  // namespace Zeph
