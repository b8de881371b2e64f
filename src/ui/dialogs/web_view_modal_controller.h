#pragma once

#include <string>

#include "ui/dialogs/base_dialog_content.h"

namespace engine {
class Button;
class Label;
class Node;
}  // namespace engine

namespace Zeph {

class WebViewObject;

/// Shows one of the game's own pages in a frame, to be closed again.
class WebViewModalController : public BaseDialogContent {
 public:
  Ref<Label> txtTitle;
  Ref<Button> webViewCloseButton;
  /// The node that the page fills.
  Ref<Node> trWebViewSize;

  /// Only the first call counts.
  void Initialize(const std::string& url, const std::string& title);

  void OnClickBackKey() override;
  void Wire(Wires& w) override;

 protected:
  void Awake() override;

 private:
  Ref<WebViewObject> webView;
};

}  // namespace Zeph
