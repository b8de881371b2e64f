#pragma once

#include <any>
#include <memory>
#include <string>
#include <vector>

#include "core/engine.h"
#include "engine/scene/component.h"
#include "ui/system/content_option.h"

namespace engine {
class Camera;
class RawImage;
class Texture;
}  // namespace engine

namespace Zeph {

class BaseDialogContent;

namespace System {
class ChromeAdapter;
class ContentRoutes;

/// The arguments of a page with which the game is started. The page then uses its own PreSetArgs.
struct OwnArgs {};

}  // namespace System

/// The base of every screen: one component on the top node of a page's scene. Pages fill in its hooks:
///
///   OnAwake         its nodes are there, the game's data and the page's arguments aren't yet
///   OnFastStart     before it is introduced
///   OnLoadComplete  it has its arguments
///   OnStart         the last step before it appears: fill it here
///   OnFadeComplete  it can be seen whole; OnUpdate has been running since OnStart
///   OnFadeStart, DestroyPage
///
/// A hook that fails ends alone: the page still appears, and one can leave it.
///
/// Each has a name, PAGE, by which data calls it, and says in Args what it is opened with:
///
///   GoTo<StillListCanvasController>({.category = STILL_CATEGORY::STORY});
class BaseContentPage : public Component {
 public:
  /// The arguments of a page that needs none. Other pages define their own.
  struct Args {};

  BaseContentPage();
  ~BaseContentPage() override;

  std::string pageTitle;
  std::string pageName;
  /// The routes have loaded and introduced it.
  bool isLoaded = false;
  /// Moves the player to other pages. None before this page is introduced.
  Ref<System::ContentRoutes> routes;
  /// The page that was left for it.
  std::string cameFrom;
  /// Runs instead of one step back.
  Action onPrevClick;
  /// What it hands on to the next page.
  std::any args;

  System::ContentOption option;
  Ref<RawImage> bgImage;
  std::any receivedArgs;
  /// The back key is blocked while the loading overlay is up.
  bool isStopBackKey = false;
  float backKeyWaitTimer = 0;
  Signal<> OnPageDestroy;

  bool IsFade() const { return isFade; }
  /// Another page follows: its dialogs go, and no new one comes.
  bool IsLeaving() const { return isLeaving; }
  bool IsUsableBackKey() const { return backKeyWaitTimer >= backKeyWait && !isFade && !isStopBackKey; }
  bool IsStarted() const { return onStartFinished; }
  void ResetBackKeyWaitTimer() { backKeyWaitTimer = 0; }

  // ---- from the routes

  void OnLoaded(Camera* camera);
  void FadeStart();
  void FadeComplete();
  virtual void OnReceiveArgs(std::any given);

  // ---- moving on; without routes, before the page has been introduced, these do nothing

  template <class Page>
  void GoTo(typename Page::Args wanted = {}) {
    StartNextScene(Page::PAGE, std::move(wanted));
  }
  /// For pages whose name comes from data. An unknown name leads to the title.
  virtual void StartNextScene(const std::string& nextScene, std::any nextArgs = {});
  virtual void StartPrevScene(std::any prevArgs = {});
  virtual void StartPrevSceneBySelect(const std::string& prevScene, std::any prevArgs = {});
  virtual void SetPrevArgs(std::any prevArgs) { args = std::move(prevArgs); }
  void NavigateNext(BaseContentPage* now, const std::string& next);
  void NavigatePrev(BaseContentPage* now, const std::string& prev);
  bool HasPrev(const std::string& name) const;
  std::string GetPrevPageName() const;
  std::vector<std::string> GetSubPageName() const;
  void AddSubPage(const std::string& subPageName, std::any subArgs = {});
  void RemoveSubPage(const std::string& subPageName);

  // ---- what frames the page

  void SetHeaderVisible(bool visible);
  void SetFooterVisible(bool visible);
  void SetTitleVisible(bool visible);
  void SetPrevBtnVisible(bool visible);
  void SetBackGroundVisible(bool visible);
  void SetTouchEffectVisible(bool visible);
  void ChangeTitle(const std::string& title);

  void StartFadeInEffect();
  void StartFadeEffect();
  /// For a page that shows something before it appears: it calls StartFadeInEffect itself.
  void SetFadeEffectSkip(bool flag);

  /// What the page was loaded with, as a T; a default T when there are none. Arguments of another type are logged,
  /// and also give a default T.
  template <class T>
  T GetArgs() const {
    const T* given = FindArgs<T>();
    if (!given && receivedArgs.has_value()) LogWrongArgs(typeid(T));
    return given ? *given : T{};
  }
  /// The same for a page with several kinds of arguments: none when they are no T.
  template <class T>
  const T* FindArgs() const {
    return std::any_cast<T>(&receivedArgs);
  }

  // ---- objects that outlive this page, under the key or "SceneData/" + page name

  bool IsCacheFile(const std::string& keyName = {}) const;
  bool SaveCacheFile(std::any object, const std::string& keyName = {});
  template <class T>
  T LoadCacheFile(const std::string& keyName = {}) const {
    const std::any stored = FindCached(keyName);
    const T* value = std::any_cast<T>(&stored);
    return value ? *value : T{};
  }
  void DelCacheFile(const std::string& keyName = {});

  void WireBase(Wires& w) final;

 protected:
  /// The arguments for a start of the game with this page.
  virtual std::any PreSetArgs() { return {}; }
  /// The name of its scene.
  virtual std::string GetPageName() const;
  /// The title in its layout.
  virtual std::string GetPageTitle() const { return pageTitle; }
  virtual std::string GetBGName() const { return {}; }
  virtual void OnAwake() {}
  virtual void OnFastStart() {}
  virtual void OnStart() {}
  virtual void OnUpdate() {}
  virtual void OnClickBackKey();
  virtual void OnGameLibInitialize();
  virtual void OnReceiveCamera(Camera* camera);
  virtual void OnLoadComplete() {}
  virtual void OnFadeStart() {}
  virtual void OnFadeComplete() {}
  virtual void BGLoadCallback(std::shared_ptr<Texture> texture);
  virtual void DestroyPage() {}

  void Awake() final;
  void Start() final;
  void Update() final;
  void OnDestroy() final;

  /// Shows the picture that GetBGName names now.
  void LoadBGImage();

 private:
  static constexpr float backKeyWait = 0.5f;

  System::ChromeAdapter* Chrome() const;
  Routine StartSequence();
  void WatchBackKey();
  void LogWrongArgs(const std::type_info& wanted) const;
  std::string CacheKey(const std::string& keyName) const;
  std::any FindCached(const std::string& keyName) const;

  bool isStartPage = false;
  bool onStartFinished = false;
  bool isLoadDataPack = false;
  bool isFade = true;
  bool isLeaving = false;
  Ref<BaseDialogContent> connectDialog;
};

}  // namespace Zeph
