#pragma once

#include <string>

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

}  // namespace Zeph
