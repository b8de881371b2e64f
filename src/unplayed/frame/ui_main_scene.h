#pragma once

#include <any>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/routine.h"
#include "engine/base/signal.h"
#include "engine/scene/node.h"
#include "engine/scene/scene.h"
#include "unplayed/frame/scene_base.h"
#include "unplayed/frame/ui_footer.h"

namespace engine {
class Camera;
}

namespace Zeph {

/// A scene that stays while others bring its content, with a way back through them.
class UIMainScene : public Scene::SceneBase {
 public:
  static constexpr double TWEEN_TIME = 0.2;

  Ref<Camera> uiCamera;
  Ref<Node> mainContent;
  Ref<UIHeader> header;
  Ref<UIFooter> footer;
  Ref<Node> titleNavi;
  std::string currentContentName = "Home";
  /// The contents that were shown; going back adds the one that was left, so that a second step leads there again.
  std::vector<std::string> sceneNameStack;
  Property<bool> visible{true};

  /// Shows the loaded main scene with this content alone.
  static void StartUIMainScene(const std::string& startScene);

  // These begin to load at once. The stream tells once, when the load is done.
  Stream<> LoadAsyncMain(const std::string& sceneName, LoadMode mode);
  Stream<> LoadAsyncContent(const std::string& sceneName, std::any argument = {},
                            LoadMode mode = LoadMode::Additive);
  /// Does nothing when there is no way back.
  Stream<> LoadAsyncPrevContent(std::any argument = {});

  void SetVisible(bool shown) { visible.Set(shown); }
  void SetVisibleHeader(bool shown);
  void SetVisibleFooter(bool shown);
  void OnFooterClick(UIFooter::BtnType type);
  void ShowTitleNavigator();
  void CloseTitleNavigator();

  void Wire(Wires& w) override;

 protected:
  void OnStartFirst() override;

 private:
  void UnloadOthers();
  /// A single load ends this scene, and tells all the same.
  Stream<> Load(const std::string& sceneName, LoadMode mode,
                std::function<void(UIMainScene&, engine::Scene&)> loaded);
  static Routine HyperOptimizedFastAsyncOperationLoad(std::shared_ptr<SceneLoad> operation,
                                                      std::function<void(engine::Scene&)> observer);
  void OnContentLoaded(engine::Scene& scene, std::any argument);
};

}  // namespace Zeph
