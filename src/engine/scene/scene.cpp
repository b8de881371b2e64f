/*
 * Holds the loaded scenes and changes them at a fixed point of the frame. Load() and Unload()
 * queue their requests, and Step() carries them out, departures before arrivals. Finish() makes a
 * queued scene through the first maker that knows its name and fills in the SceneLoad the caller
 * already holds. Remove() hands the dead tree to Steps, which frees it later. Active() and
 * UnloadAll() don't wait for the step but act at once.
 */
#include "engine/scene/scene.h"

#include <algorithm>

#include "engine/app.h"
#include "engine/base/log.h"
#include "engine/scene/steps.h"

namespace engine {

// The root is named after the member, as the parameter has been moved from by then. This needs
// name to be declared before root.
Scene::Scene(std::string sceneName) : name(std::move(sceneName)), root(std::make_unique<Node>(name)) {
  root->scene = this;
  root->isActive = true;
}

Scene::~Scene() = default;

Scenes::Scenes() = default;
Scenes::~Scenes() = default;

void Scenes::AddMaker(Maker maker) { makers.push_back(std::move(maker)); }

bool Scenes::Knows(const std::string& name) const {
  return std::any_of(makers.begin(), makers.end(), [&](const Maker& maker) { return maker.knows(name); });
}

std::shared_ptr<SceneLoad> Scenes::Load(const std::string& name, LoadMode mode) {
  if (!Knows(name)) {
    LogError("There is no scene named \"" + name + "\"");
    return nullptr;
  }
  pending.push_back({std::make_shared<SceneLoad>(SceneLoad{name, {}, false}), mode});
  return pending.back().load;
}

bool Scenes::Unload(std::string_view name) {
  for (const auto& scene : scenes) {
    // A scene that is already leaving is passed over, so two calls in one frame unload two scenes
    // of the same name.
    const bool isLeaving =
        std::any_of(leaving.begin(), leaving.end(), [&](const auto& each) { return each == scene.get(); });
    if (scene->name != name || isLeaving) continue;
    leaving.emplace_back(scene.get());
    return true;
  }
  return false;
}

void Scenes::Unload(Scene& scene) { leaving.emplace_back(&scene); }

Scene* Scenes::Find(std::string_view name) const {
  const auto found =
      std::find_if(scenes.begin(), scenes.end(), [&](const auto& scene) { return scene->name == name; });
  return found == scenes.end() ? nullptr : found->get();
}

Scene& Scenes::Active() {
  if (scenes.empty()) {
    scenes.push_back(std::make_unique<Scene>("Main"));
    scenes.back()->Root().SetSize(size.Get());
  }
  return *scenes.back();
}

void Scenes::Step() {
  // The queue is emptied before the loop, so what is asked for during a removal waits for the next
  // Step() and can't disturb this one.
  for (const auto& scene : std::exchange(leaving, {})) {
    if (scene) Remove(*scene);
  }
  for (const Pending& next : std::exchange(pending, {})) Finish(next);
}

void Scenes::Finish(const Pending& next) {
  if (next.mode == LoadMode::Single) UnloadAll();
  std::unique_ptr<Node> top;
  Attempt("Scene " + next.load->name, [&] {
    const auto maker =
        std::find_if(makers.begin(), makers.end(), [&](const auto& each) { return each.knows(next.load->name); });
    top = maker->make(next.load->name);
  });
  // If the making gave no node, the scene still comes to be with a bare root, and the load counts
  // as done.
  auto& scene = *scenes.emplace_back(std::make_unique<Scene>(next.load->name));
  scene.Root().SetSize(size.Get());
  next.load->scene = &scene;
  if (top) scene.Root().Adopt(std::move(top));
  next.load->isDone = true;
}

void Scenes::Remove(Scene& scene) {
  // A copy, since the scene is gone when unloaded tells its name.
  const std::string name = scene.name;
  scene.root->BeDestroyed();
  const auto found =
      std::find_if(scenes.begin(), scenes.end(), [&](const auto& each) { return each.get() == &scene; });
  App::Get().steps.Bury(std::move((*found)->root));
  scenes.erase(found);
  App::Get().Redraw();
  unloaded.Emit(name);
}

void Scenes::UnloadAll() {
  while (!scenes.empty()) Remove(*scenes.back());
}

void Scenes::Resize(Vec2 next) {
  if (next == size.Get()) return;
  for (const auto& scene : scenes) scene->Root().SetSize(next);
  size.Set(next);
}

}  // namespace engine
