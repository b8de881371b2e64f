#pragma once

#include <any>
#include <memory>
#include <string>

#include "core/engine.h"
#include "ui/system/footer_tab.h"

namespace Zeph::System {

class ContentRoutes;
class ChromeAdapter;

/// Connects the routes with the footer's tabs and the title's back button, and marks the tab of the present page.
class ContentTuner : public Object {
 public:
  ContentTuner();
  ~ContentTuner() override;

  bool IsInited() const { return static_cast<bool>(routes); }
  void LoadContent(const std::string& sceneName, std::any args);
  void OnFooterBtnClick(FooterTab type);
  void OnClickPrev();

 private:
  /// The tab under which the present page lies.
  FooterTab Place() const;

  Ref<ChromeAdapter> adapter;
  std::unique_ptr<ContentRoutes> routes;
};

}  // namespace Zeph::System
