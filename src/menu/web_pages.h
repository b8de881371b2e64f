#pragma once

#include <string>
#include <string_view>

#include "menu/help_controller.h"
#include "ui/system/base_content_page.h"

namespace engine {
class Button;
}

namespace Zeph {

class WebViewObject;

/// A page on which one of the game's own web pages can lie, in a frame with a button that closes it. The frame
/// leaves room for that button below.
class WebContentPage : public BaseContentPage {
 public:
  Ref<Node> webViewFrame;
  Ref<Button> webViewCloseButton;
  Ref<WebViewObject> webView;

  /// Nothing while one is open.
  virtual void OpenWebView(const std::string& url);
  /// The form of the publisher's help desk; without one, the page that says so.
  void OpenContact();
  /// Answers whether one was open.
  virtual bool OnDestroyWebView();

  void Wire(Wires& w) override;

 protected:
  void OnAwake() override;
  /// Most such pages are nothing without it, so they close with it.
  virtual void OnClickClose() { OnClickBackKey(); }
};

/// Questions and answers, and the way to the contact form. The title leads here.
class FaqAndContactCanvasController : public WebContentPage {
 public:
  static constexpr const char* PAGE = "FaqAndContact";

  Ref<Button> backButton;
  Ref<Button> faqListButton;
  Ref<Button> contactFormButton;
  Ref<Button> licenseButton;
  Ref<Node> questionPanel;
  /// Covers the page below an answer.
  Ref<Node> imgBlind;

  /// "Btn_1" to "Btn_5".
  void OnClickQuestionListButton(std::string_view name);
  bool OnDestroyWebView() override;

  void Wire(Wires& w) override;

 protected:
  void OnFastStart() override;
  void OnStart() override;
  void OnClickClose() override { OnDestroyWebView(); }
  void OnClickBackKey() override;
};

namespace Contact {

/// The contact form. The help leads here, and gets its article back.
class ContactCanvasController : public WebContentPage {
 public:
  static constexpr const char* PAGE = "Contact";
  using Args = HelpScene::HelpState;

  HelpScene::HelpState helpController;

 protected:
  void OnStart() override;
};

}  // namespace Contact

namespace MenuLicense {

/// Whose work the game stands on.
class MenuLicenseCanvasController : public WebContentPage {
 public:
  static constexpr const char* PAGE = "MenuLicense";

 protected:
  void OnStart() override;
};

}  // namespace MenuLicense
}  // namespace Zeph
