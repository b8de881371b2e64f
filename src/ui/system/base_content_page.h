#pragma once

#include <any>
#include <memory>
#include <string>
#include <vector>

#include "core/engine.h"
#include "engine/scene/component.h"
#include "ui/system/content_handlers.h"
#include "ui/system/content_option.h"

namespace engine {
class RawImage;
class Texture;
}  // namespace engine

namespace Zeph {

class BaseDialogContent;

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
class BaseContentPage : public Component,
                        public System::IPage,
                        public System::IRoutesNotifier,
                        public System::IPresentReceiver,
                        public System::IPresenter {
 public:
  System::ContentOption option;
  Ref<RawImage> bgImage;
  std::any receivedArgs;
  /// The back key is blocked while the loading overlay is up.
  bool isStopBackKey = false;
  float backKeyWaitTimer = 0;
  Signal<> OnPageDestroy;

  bool IsFade() const { return isFade; }
  bool IsUsableBackKey() const { return isClickableBackKey && !isFade && !isStopBackKey; }
  bool IsStarted() const { return onStartFinished; }
  void ResetBackKeyWaitTimer() { backKeyWaitTimer = 0; }

  // ---- from the routes

  void OnLoaded(Camera* camera) override;
  void FadeStart() override;
  void FadeComplete() override;
  void OnReceiveArgs(std::any given) override;

  // ---- moving on; without routes, before the page has been introduced, these do nothing

  virtual void StartNextScene(const std::string& nextScene, std::any nextArgs = {});
  virtual void StartPrevScene(std::any prevArgs = {});
  virtual void StartPrevSceneBySelect(const std::string& prevScene, std::any prevArgs = {});
  virtual void SetPrevArgs(std::any prevArgs) { args = std::move(prevArgs); }
  void NavigateNext(IPage* now, const std::string& next);
  void NavigatePrev(IPage* now, const std::string& prev);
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

  /// What the page was loaded with, as a T; without arguments the default of T. Something else is that, too, and
  /// the log says so.
  template <class T>
  T GetArgs() const {
    const T* given = FindArgs<T>();
    if (!given && receivedArgs.has_value()) TellUnread(typeid(T));
    return given ? *given : T{};
  }
  /// For a page that may be given one thing or another: none when it is no T.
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
  /// The arguments of a page that is opened first.
  virtual std::any PreSetArgs() { return {}; }
  /// That of its scene.
  virtual std::string GetPageName() const;
  /// That of its layout.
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
  Routine StartSequence();
  void WatchBackKey();
  void TellUnread(const std::type_info& wanted) const;
  std::string CacheKey(const std::string& keyName) const;
  std::any FindCached(const std::string& keyName) const;

  bool isStartPage = false;
  bool onStartFinished = false;
  bool isLoadDataPack = false;
  bool isFadeSkip = false;
  bool isClickableBackKey = false;
  bool isFade = true;
  Ref<BaseDialogContent> connectDialog;
};

}  // namespace Zeph
