#include "unplayed/frame/ui_content_scene.h"

#include "engine/scene/camera.h"
#include "engine/scene/graphic.h"
#include "unplayed/frame/ui_main_scene.h"

namespace Zeph {

void UIContentScene::SetMainScene(UIMainScene& scene) {
  if (main != &scene) {
    main = scene;
    OnInitScene();
  }
  auto& layer = node->GetOrAdd<Layer>();
  layer.Set("Contents", 1);
  if (scene.uiCamera) layer.SetCameraDepth(scene.uiCamera->depth);
}

void UIContentScene::LoadAsyncMain(const std::string& sceneName) {
  if (main) main->LoadAsyncMain(sceneName, LoadMode::Single);
}

void UIContentScene::LoadAsyncContent(const std::string& sceneName, std::any argument) {
  if (main) main->LoadAsyncContent(sceneName, std::move(argument));
}

void UIContentScene::LoadAsyncPrevContent(std::any argument) {
  if (main) main->LoadAsyncPrevContent(std::move(argument));
}

}  // namespace Zeph
