#pragma once

#include <any>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "core/engine.h"
#include "engine/scene/scene.h"
#include "ui/system/content_handlers.h"

namespace Zeph::System {

/// Moves the player between pages and remembers the way back.
///
/// A navigation is accepted or dropped at the call. Once accepted it covers the screen, leaves, loads and
/// introduces, and until the new page is introduced nothing else moves. A special load supersedes whatever is on
/// its way: each navigation has a number, and one whose number is no longer the newest cleans up what it loaded.
class ContentRoutes : public Object, public IRoutesNotifierHandler, public IChromeHandler {
 public:
  explicit ContentRoutes(IChromeHandler* settingHandler) : handler(settingHandler) {}

  /// One step of the way back.
  struct SceneChain {
    std::string sceneName;
    std::vector<std::string> subSceneName;
    std::shared_ptr<SceneChain> prev;
    Ref<engine::Scene> scene;
    std::map<std::string, Ref<engine::Scene>> subScenes;
  };

  /// The page of the present step; none while it is on its way.
  IPage* CurrentPage() const;
  /// The names of the present page and of those behind it.
  std::vector<std::string> WayBack() const;
  bool IsSceneLoading() const { return isSceneLoading; }

  void NavigateNextPage(IPage* now, const std::string& next) override;
  void NavigatePrevPage(IPage* page, const std::string& prevPageName) override;
  void NavigatePrevPageSingle(IPage* page) override;
  void NavigatePrevPageSelect(IPage* page, const std::string& prevPageName) override;
  void ReplacePage(const std::string& pageName, std::any args) override;
  /// From outside the pages: no fade, a new way back.
  void SpecialLoad(const std::string& sceneName, std::any args);

  void AddSubPage(const std::string& pageName, std::any args) override;
  void RemoveSubPage(const std::string& pageName) override;
  void ResetSceneChain() override { chain = nullptr; }
  bool HasPrev(const std::string& prevPageName) override { return FindPrev(prevPageName) != nullptr; }
  std::string PrevPageName() override;
  std::vector<std::string> SubPageName() override { return ChainData().subSceneName; }

  void SetHeaderVisible(bool visible) override { handler->SetHeaderVisible(visible); }
  void SetFooterVisible(bool visible) override { handler->SetFooterVisible(visible); }
  void SetTitleVisible(bool visible) override { handler->SetTitleVisible(visible); }
  void SetPrevVisible(bool visible) override { handler->SetPrevVisible(visible); }
  void SetBackGroundVisible(bool visible) override { handler->SetBackGroundVisible(visible); }
  void SetTouchEffectVisible(bool visible) override { handler->SetTouchEffectVisible(visible); }
  void SetTitle(const std::string& titleName) override { handler->SetTitle(titleName); }
  void SceneFade(Action cb) override;
  /// Dropped with its completion from an accepted navigation until the next page is introduced: it belongs to the
  /// page that is leaving.
  void SceneFadeIn(Action cb) override;
  Routine ShowTitle() override { return handler->ShowTitle(); }
  Routine CloseTitle() override { return handler->CloseTitle(); }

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
  Routine Arrive(int number, std::shared_ptr<SceneChain> target, std::any args);
  Routine ArriveBeside(std::shared_ptr<SceneChain> beside, std::string pageName, std::any args);
  void Introduce(engine::Scene& scene, std::any args);
  static std::vector<Ref<engine::Scene>> ScenesOf(const SceneChain& step);
  static std::vector<Ref<engine::Scene>> ScenesOfAllPages();
  static std::any ArgsOf(const Ref<IPage>& page);

  IChromeHandler* handler;
  std::shared_ptr<SceneChain> chain;
  bool isSceneLoading = false;
  int navigation = 0;
};

}  // namespace Zeph::System
