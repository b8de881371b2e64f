#include "ui/system/system_scene.h"

#include <utility>

#include "engine/app.h"
#include "engine/base/log.h"
#include "engine/render/camera.h"
#include "engine/scene/scene.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "ui/system/base_content_page.h"
#include "ui/system/content_scene_service.h"

namespace Zeph::System {
namespace {

const Kind<SystemScene> kind("SystemScene");

}  // namespace

SystemScene::SystemScene() = default;
SystemScene::~SystemScene() = default;

void SystemScene::Wire(Wires& w) { w(uiCamera, "uiCamera"); }

void SystemScene::PreLoad(const std::string& preloadScene) {
  preLoadScene = preloadScene;
  App::Get().scenes.Load("System", LoadMode::Single);
}

void SystemScene::Awake() {
  if (IsStartSystem()) return;
  auto starting = std::make_unique<ContentSceneService>();
  if (!starting->IsInited()) return LogError("The scene \"System\" lacks what frames the pages");
  service = std::move(starting);
  running = this;
  commonCamera = uiCamera;
  const std::string page = std::exchange(preLoadScene, {});
  if (!page.empty()) service->LoadContent(page, OwnArgs{});
}

void SystemScene::OnLoadContent(const std::string& sceneName, std::any args) {
  service->LoadContent(sceneName, std::move(args));
}

}  // namespace Zeph::System
