/*
 * Keeps a main scene in place while other scenes are loaded as its content or in its stead. The
 * loads go through Load, which runs its routine under `loads` and calls back into this object only
 * if it is still there. A content that has come gets its argument and its main scene; its name
 * becomes `currentContentName`, and the name before it goes onto `sceneNameStack`.
 * LoadAsyncPrevContent takes names from that stack and sends them down the same path.
 */
#include "unplayed/frame/ui_main_scene.h"

#include <map>

#include "engine/app.h"
#include "engine/scene/camera.h"
#include "engine/scene/template.h"
#include "engine/scene/tween.h"
#include "engine/scene/wires.h"
#include "unplayed/frame/scene_manager_util.h"
#include "unplayed/frame/ui_content_scene.h"

namespace Zeph {
namespace {

const Kind<UIMainScene> kind("UIMainScene");

constexpr float shownTitle = -192;

/// Loads belong to nobody who can go before they are done.
const Object loads;

}  // namespace

void UIMainScene::Wire(Wires& w) {
  w(uiCamera, "uiCamera")(mainContent, "mainContent")(header, "header")(footer, "footer")(titleNavi, "titleNavi");
}

void UIMainScene::OnStartFirst() {
  visible.Subscribe(*this, [this](bool shown) {
    if (mainContent) mainContent->SetActive(shown);
  });
  if (footer) footer->OnClickAsObservable().Subscribe(*this, [this](auto type) { OnFooterClick(type); });
  LoadAsyncContent(currentContentName);
}

// ---------------------------------------------------------------- loads

void UIMainScene::StartUIMainScene(const std::string& startScene) {
  auto* main = App::Get().scenes.FindFirst<UIMainScene>(true);
  if (!main) return;
  main->UnloadOthers();
  main->SetVisible(true);
  // OnContentLoaded pushes the name that stands here, so replacing it keeps the content unloaded
  // above off the stack.
  main->currentContentName = startScene;
  main->LoadAsyncContent(startScene);
}

void UIMainScene::UnloadOthers() {
  for (engine::Scene* scene : SceneManagerUtil::GetAllActiveScenes()) {
    // This object lives in the scene that is spared.
    if (scene != node->GetScene()) App::Get().scenes.Unload(*scene);
  }
}

Stream<> UIMainScene::Load(const std::string& sceneName, LoadMode mode,
                           std::function<void(UIMainScene&, engine::Scene&)> loaded) {
  const Signal<> done;
  const auto tell = [done, main = Ref(this), loaded = std::move(loaded)](engine::Scene& scene) {
    // The scene of `main` may be gone by now, hence the Ref. The signal comes after `loaded`, so
    // that its subscribers find the names and the visibility already changed.
    if (main) loaded(*main, scene);
    done.Emit();
  };
  App& app = App::Get();
  // Started under `loads` and not under this component, so that the routine outlives a load that
  // replaces this scene.
  app.routines.Start(loads, HyperOptimizedFastAsyncOperationLoad(app.scenes.Load(sceneName, mode), tell));
  return done;
}

Routine UIMainScene::HyperOptimizedFastAsyncOperationLoad(std::shared_ptr<SceneLoad> operation,
                                                          std::function<void(engine::Scene&)> observer) {
  if (!operation) co_return;
  const auto isLoaded = [operation] { return operation->isDone; };
  co_await Until(isLoaded);
  // Without an operation or a scene the observer isn't called, and then neither `loaded` nor the
  // signal of Load follows.
  if (operation->scene) observer(*operation->scene);
}

Stream<> UIMainScene::LoadAsyncMain(const std::string& sceneName, LoadMode mode) {
  UnloadOthers();
  // The main content is hidden only once the new scene is there.
  return Load(sceneName, mode, [](UIMainScene& main, engine::Scene&) { main.SetVisible(false); });
}

Stream<> UIMainScene::LoadAsyncContent(const std::string& sceneName, std::any argument, LoadMode mode) {
  return Load(sceneName, mode, [argument = std::move(argument)](UIMainScene& main, engine::Scene& scene) {
    main.OnContentLoaded(scene, argument);
  });
}

void UIMainScene::OnContentLoaded(engine::Scene& scene, std::any argument) {
  if (auto* content = scene.Root().GetFirstBelow<UIContentScene>(true)) {
    content->Args = std::move(argument);
    content->SetMainScene(*this);
  }
  // Must come before the assignment below, which overwrites the name that is being left.
  sceneNameStack.push_back(currentContentName);
  currentContentName = scene.name;
}

Stream<> UIMainScene::LoadAsyncPrevContent(std::any argument) {
  if (sceneNameStack.empty()) return {};
  App::Get().scenes.Unload(currentContentName);
  // With Home on top of the stack and Shop shown, Shop is unloaded and Home is popped and loaded;
  // OnContentLoaded then pushes Shop. The name is moved out first because pop_back destroys it.
  const std::string previous = std::move(sceneNameStack.back());
  sceneNameStack.pop_back();
  return LoadAsyncContent(previous, std::move(argument));
}

// ---------------------------------------------------------------- what frames the content

void UIMainScene::SetVisibleHeader(bool shown) {
  if (header) header->SetVisible(shown);
}

void UIMainScene::SetVisibleFooter(bool shown) {
  if (footer) footer->SetVisible(shown);
}

void UIMainScene::OnFooterClick(UIFooter::BtnType type) {
  using enum UIFooter::BtnType;
  static const std::map<UIFooter::BtnType, const char*> contents = {{HOME, "Home"},      {PARTNER, "Partner"},
                                                                    {GACHA, "GachaTop"}, {SHOP, "Shop"},
                                                                    {FRIEND, "Friend"},  {MENU, "Menu"}};
  const auto content = contents.find(type);
  // A button without an entry loads nothing.
  if (content != contents.end()) LoadAsyncContent(content->second);
}

void UIMainScene::ShowTitleNavigator() {
  if (titleNavi) App::Get().tweens.MoveY(*titleNavi, shownTitle, TWEEN_TIME).After(0.1).With(Ease::OutCirc);
}

void UIMainScene::CloseTitleNavigator() {
  if (titleNavi) App::Get().tweens.MoveY(*titleNavi, 0, TWEEN_TIME).With(Ease::OutCirc);
}

}  // namespace Zeph
