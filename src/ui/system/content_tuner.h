#pragma once

#include <any>
#include <map>
#include <memory>
#include <string>

#include "core/engine.h"
#include "ui/system/content_handlers.h"

namespace Zeph::System {

class ContentRoutes;
class ChromeAdapter;

/// Stands between the routes and what frames the pages: passes their wishes down and the taps up.
class ContentTuner : public IContentReader,
                     public IHeaderHandler,
                     public IFooterHandler,
                     public ITitleHandler,
                     public IBGHandler,
                     public IChromeHandler {
 public:
  explicit ContentTuner(IContentReadHandler* readHandler);
  ~ContentTuner() override;
  void SetUp();

  bool IsInited() const override { return inited; }
  void LoadContent(const std::string& sceneName, std::any args) override;
  void OnFooterBtnClick(FooterTab type) override;
  void OnClickPrev() override;

  void SetHeaderVisible(bool visible) override;
  void SetFooterVisible(bool visible) override;
  void SetTitleVisible(bool visible) override;
  void SetPrevVisible(bool visible) override;
  void SetBackGroundVisible(bool visible) override;
  void SetTouchEffectVisible(bool visible) override;
  void SetTitle(const std::string& titleName) override;
  void SceneFade(Action cb) override;
  void SceneFadeIn(Action cb) override;
  Routine ShowTitle() override;
  Routine CloseTitle() override;

 private:
  /// The tab under which the present page lies.
  FooterTab Place() const;

  IContentReadHandler* handler;
  std::unique_ptr<ContentRoutes> routes;
  Ref<ChromeAdapter> adapter;
  bool inited = false;
  std::map<FooterTab, std::string> footerList = {{FooterTab::HOME, "Home"},
                                                 {FooterTab::PARTNER, "PartnerStory"},
                                                 {FooterTab::LIBRARY, "Library"},
                                                 {FooterTab::SHOP, "Shop"},
                                                 {FooterTab::MENU, "Menu"}};
};

}  // namespace Zeph::System
