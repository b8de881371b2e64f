#pragma once

#include <any>
#include <string>

#include "unplayed/frame/scene_base.h"

namespace Zeph {

class UIMainScene;

/// The base of a scene that brings content to a main scene.
class UIContentScene : public Scene::SceneBase {
 public:
  /// None until its load is done.
  UIMainScene* mainScene() const { return main.Get(); }
  /// Sets the content up for a main scene that is new to it, and lays it where contents lie.
  virtual void SetMainScene(UIMainScene& scene);

  // Without a main scene these do nothing.
  void LoadAsyncMain(const std::string& sceneName);
  void LoadAsyncContent(const std::string& sceneName, std::any argument = {});
  void LoadAsyncPrevContent(std::any argument = {});

 protected:
  virtual void OnInitScene() = 0;

 private:
  Ref<UIMainScene> main;
};

}  // namespace Zeph
