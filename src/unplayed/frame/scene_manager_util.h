#pragma once

#include <vector>

namespace engine {
class Scene;
}

namespace Zeph {

struct SceneManagerUtil {
  /// The loaded scenes, oldest first.
  static std::vector<engine::Scene*> GetAllActiveScenes();
};

}  // namespace Zeph
