/*
 * Declares the page of a single article: it gets the help state as its argument, leaves the
 * drawing to helpDetailProduct, and overrides the fade hooks because a web view must wait for the
 * fade.
 */
#pragma once

#include <string>

#include "menu/help_controller.h"
#include "ui/system/base_content_page.h"

namespace engine {
class Button;
}

namespace Zeph::HelpScene {

class HelpDetailProduct;

/// One article.
class HelpDetailCanvasController : public BaseContentPage {
 public:
  static constexpr const char* PAGE = "HelpDetail";
  using Args = HelpState;

  Ref<HelpDetailProduct> helpDetailProduct;
  Ref<Button> btnContact;
  HelpState helpController;

  void SetDataList(const std::string& about, bool isWebView);

  void Wire(Wires& w) override;

 protected:
  void OnAwake() override;
  void OnLoadComplete() override;
  void OnFadeStart() override;
  void OnFadeComplete() override;
};

}  // namespace Zeph::HelpScene
