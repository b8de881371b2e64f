#pragma once

#include <any>
#include <memory>
#include <string>

#include "core/engine.h"
#include "core/screen.h"
#include "engine/scene/component.h"

namespace engine {
class Camera;
}

namespace Zeph::System {

class ContentSceneService;

/// The root of the scene "System", which lives as long as the game and frames every page.
class SystemScene : public Component, public Screen {
 public:
  Ref<Camera> uiCamera;

  /// The camera that every page is given.
  static Camera* CommonCamera() { return commonCamera.Get(); }
  static bool IsStartSystem() { return running && running->service; }
  /// For a page that is asked for before the system scene exists: loads that scene, which then loads the page.
  static void PreLoad(const std::string& preloadScene);

  void Tell(const Notice& notice) override;
  void CloseNotice() override;
  void CloseAllNotices() override;
  bool IsTelling() const override;
  int ToldSoFar() const override;

  void OnLoadContent(const std::string& sceneName, std::any args) override;

  SystemScene();
  ~SystemScene() override;
  void Wire(Wires& w) override;

 protected:
  void Awake() override;

 private:
  std::unique_ptr<ContentSceneService> service;

  static inline Ref<SystemScene> running;
  static inline Ref<Camera> commonCamera;
  static inline std::string preLoadScene;
};

}  // namespace Zeph::System
