#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/object.h"
#include "engine/base/signal.h"
#include "engine/scene/node.h"

namespace engine {

/// A tree of nodes that is loaded and unloaded as one, over the whole view.
class Scene : public Object {
 public:
  explicit Scene(std::string sceneName);
  ~Scene() override;

  const std::string name;
  /// The tree's invisible root: as large as the view, its middle at (0, 0).
  Node& Root() { return *root; }
  const Node& Root() const { return *root; }

 private:
  std::unique_ptr<Node> root;
  friend class Scenes;
};

/// A load that has been asked for. Its scene is there from the next frame on.
struct SceneLoad {
  std::string name;
  Ref<Scene> scene;
  bool isDone = false;
};

enum class LoadMode { Single, Additive };

/// The loaded scenes, oldest first. Two of one name may exist for a moment.
class Scenes {
 public:
  /// Makes the top node of a scene by its name, or none for an unknown name.
  using Source = std::function<std::unique_ptr<Node>(const std::string& name)>;
  struct Maker {
    std::function<bool(const std::string& name)> knows;
    Source make;
  };

  Scenes();
  ~Scenes();

  void AddMaker(Maker maker);
  bool Knows(const std::string& name) const;

  /// LoadMode::Single unloads all other scenes once the new one is ready. An unknown name gives no load.
  std::shared_ptr<SceneLoad> Load(const std::string& name, LoadMode mode);
  /// Unloads the oldest scene of this name in the next step. Answers whether there was one.
  bool Unload(std::string_view name);
  void Unload(Scene& scene);
  /// Unloads all scenes at once, the newest first, when the game ends.
  void UnloadAll();

  Scene* Find(std::string_view name) const;
  const std::vector<std::unique_ptr<Scene>>& All() const { return scenes; }
  /// Where new top nodes go: the newest scene.
  Scene& Active();

  /// Every component of the loaded scenes that is a T, in a stable order.
  template <class T>
  std::vector<T*> FindAll(bool withInactive = false) const {
    std::vector<T*> found;
    for (const auto& scene : scenes) {
      const auto here = scene->Root().template GetBelow<T>(withInactive);
      found.insert(found.end(), here.begin(), here.end());
    }
    return found;
  }
  template <class T>
  T* FindFirst(bool withInactive = false) const {
    const auto found = FindAll<T>(withInactive);
    return found.empty() ? nullptr : found.front();
  }

  /// The name of a scene whose nodes have just been destroyed.
  Signal<std::string> unloaded;

  /// How large the screen is. When that changes, all that hangs on its edges has followed already; whoever places
  /// something by measure hears of it here, and does it again.
  Property<Vec2> size{{640, 1136}};

  /// Unloads first, then loads: what a page frees at its end must not hit the next page.
  void Step();
  void Resize(Vec2 next);

 private:
  struct Pending {
    std::shared_ptr<SceneLoad> load;
    LoadMode mode;
  };
  void Finish(const Pending& pending);
  void Remove(Scene& scene);

  std::vector<Maker> makers;
  std::vector<std::unique_ptr<Scene>> scenes;
  std::vector<Ref<Scene>> leaving;
  std::vector<Pending> pending;
};

}  // namespace engine
