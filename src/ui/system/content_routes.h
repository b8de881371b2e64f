#pragma once

#include <any>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "core/engine.h"
#include "engine/base/routine.h"
#include "engine/base/signal.h"
#include "engine/scene/scene.h"

namespace Zeph {
class BaseContentPage;
}

namespace Zeph::System {

class ChromeAdapter;

/// Moves the player between pages and remembers the way back.
///
/// A navigation is accepted or dropped at the call. Once accepted it covers the screen, leaves, loads and
/// introduces, and until the new page is introduced nothing else moves. A special load supersedes whatever is on
/// its way: each navigation has a number, and one whose number is no longer the newest cleans up what it loaded.
class ContentRoutes : public Object {
 public:
  explicit ContentRoutes(ChromeAdapter& adapter);

  /// One step of the way back.
  struct SceneChain {
    std::string sceneName;
    std::vector<std::string> subSceneName;
    std::shared_ptr<SceneChain> prev;
    Ref<engine::Scene> scene;
    std::map<std::string, std::shared_ptr<engine::SceneLoad>> subScenes;
  };

  /// The page of the present step; none while it is on its way.
  BaseContentPage* CurrentPage() const;
  /// The names of the present page and of those behind it.
  std::vector<std::string> WayBack() const;
  bool IsSceneLoading() const { return isSceneLoading; }

  /// A page has been introduced, still in the dark.
  Signal<> pageCame;

  void NavigateNextPage(BaseContentPage* now, const std::string& next);
  /// Goes back as the title board's button does, or runs the page's own onPrevClick.
  void NavigatePrevPage(BaseContentPage* page, const std::string& prevPageName);
  void NavigatePrevPageSingle(BaseContentPage* page);
  void NavigatePrevPageSelect(BaseContentPage* page, const std::string& prevPageName);
  void ReplacePage(const std::string& pageName, std::any args);
  /// Loads a page from outside the pages: without a fade, and with a new way back.
  void SpecialLoad(const std::string& sceneName, std::any args);

  void AddSubPage(const std::string& pageName, std::any args);
  void RemoveSubPage(const std::string& pageName);
  /// Forgets the way back. The present page stays the one that is left next.
  void ResetSceneChain() { ChainData().prev = nullptr; }
  bool HasPrev(const std::string& prevPageName) { return FindPrev(prevPageName) != nullptr; }
  std::string PrevPageName();
  std::vector<std::string> SubPageName() { return ChainData().subSceneName; }

  ChromeAdapter& Chrome() const { return *chrome; }
  /// Covers the screen.
  void SceneFade(Action cb);
  /// Uncovers it. Does nothing, and drops the callback, while one page follows another: the call then comes from
  /// the page that is being left.
  void SceneFadeIn(Action cb);

 private:
  struct Move {
    std::shared_ptr<SceneChain> target;
    std::vector<Ref<engine::Scene>> leaving;
    std::any args;
  };

  SceneChain& ChainData();
  std::shared_ptr<SceneChain> FindPrev(const std::string& name);
  void Navigate(const std::string& target, std::function<Move()> plan);
  void Depart(Move move);
  Routine LoadScene(int number, std::shared_ptr<SceneChain> target, std::string left, std::any args);
  Routine LoadSubScene(std::shared_ptr<SceneChain> beside, std::string pageName, std::any args);
  void UnloadSubScene(engine::Scene& scene);
  void Introduce(engine::Scene& scene, const std::string& left, std::any args);
  static std::vector<Ref<engine::Scene>> ScenesOf(const SceneChain& step);
  static std::vector<Ref<engine::Scene>> ScenesOfAllPages();

  Ref<ChromeAdapter> chrome;
  std::shared_ptr<SceneChain> chain;
  bool isSceneLoading = false;
  int navigation = 0;
};

}  // namespace Zeph::System
