#pragma once

#include <any>
#include <exception>
#include <string>
#include <vector>

#include "core/engine.h"
#include "engine/base/routine.h"
#include "ui/system/footer_tab.h"

namespace engine {
class Camera;
}

/// Who talks to whom between the pages and what frames them.
namespace Zeph::System {

class ContentSceneService;

/// A page as the routes see it.
struct IPage {
  virtual ~IPage() = default;
  std::string pageTitle;
  std::string pageName;
  /// The routes have loaded and introduced it.
  bool isLoaded = false;
  /// Takes the place of one step back.
  Action onPrevClick;
  virtual void OnLoaded(Camera* camera) = 0;
  virtual void FadeStart() = 0;
  virtual void FadeComplete() = 0;
};

/// What a page is loaded with that somebody opens first: it gives itself its arguments.
struct OwnArgs {};

/// Hands arguments on to the next page.
struct IPresenter {
  virtual ~IPresenter() = default;
  std::any args;
};

struct IPresentReceiver {
  virtual ~IPresentReceiver() = default;
  virtual void OnReceiveArgs(std::any args) = 0;
};

struct IChromeHandler {
  virtual ~IChromeHandler() = default;
  virtual void SetHeaderVisible(bool visible) = 0;
  virtual void SetFooterVisible(bool visible) = 0;
  virtual void SetTitleVisible(bool visible) = 0;
  virtual void SetPrevVisible(bool visible) = 0;
  virtual void SetBackGroundVisible(bool visible) = 0;
  virtual void SetTouchEffectVisible(bool visible) = 0;
  virtual void SetTitle(const std::string& titleName) = 0;
  virtual void SceneFade(Action cb) = 0;
  virtual void SceneFadeIn(Action cb) = 0;
  virtual Routine ShowTitle() = 0;
  virtual Routine CloseTitle() = 0;
};

/// The routes as a page sees them.
struct IRoutesNotifierHandler {
  virtual ~IRoutesNotifierHandler() = default;
  virtual std::string PrevPageName() = 0;
  virtual std::vector<std::string> SubPageName() = 0;
  virtual void NavigateNextPage(IPage* now, const std::string& next) = 0;
  virtual void NavigatePrevPage(IPage* page, const std::string& prevPageName) = 0;
  virtual void NavigatePrevPageSingle(IPage* page) = 0;
  virtual void NavigatePrevPageSelect(IPage* page, const std::string& prevPageName) = 0;
  virtual void ReplacePage(const std::string& pageName, std::any args) = 0;
  virtual void AddSubPage(const std::string& pageName, std::any args) = 0;
  virtual void RemoveSubPage(const std::string& pageName) = 0;
  virtual void ResetSceneChain() = 0;
  virtual bool HasPrev(const std::string& prevPageName) = 0;
};

/// What a page is given when it is introduced: its way on, and what frames it.
struct IRoutesNotifier {
  virtual ~IRoutesNotifier() = default;
  IRoutesNotifierHandler* routesHandler = nullptr;
  IChromeHandler* chromeHandler = nullptr;
};

struct IHeaderHandler {
  virtual ~IHeaderHandler() = default;
};
struct IBGHandler {
  virtual ~IBGHandler() = default;
};
struct IFooterHandler {
  virtual ~IFooterHandler() = default;
  virtual void OnFooterBtnClick(FooterTab type) = 0;
};
struct ITitleHandler {
  virtual ~ITitleHandler() = default;
  virtual void OnClickPrev() = 0;
};

struct IContentReader {
  virtual ~IContentReader() = default;
  virtual bool IsInited() const = 0;
  virtual void LoadContent(const std::string& sceneName, std::any args) = 0;
};
struct IContentReadHandler {
  virtual ~IContentReadHandler() = default;
  virtual void OnContentReaderInited(IContentReader* reader) = 0;
};
struct IContentServiceHandler {
  virtual ~IContentServiceHandler() = default;
  virtual void OnServiceInited(ContentSceneService* service) = 0;
  virtual void OnServiceInitedError(const std::exception& error) = 0;
};

}  // namespace Zeph::System
