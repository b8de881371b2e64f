/*
 * Shows a web page in a dialog whose height follows the page. Wire finds the parts, Awake connects
 * the close button to the same way out as the back key, and Initialize then creates the web view,
 * loads the page and fits the sheet.
 */
#include "ui/dialogs/web_view_modal_controller.h"

#include <algorithm>

#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "engine/widgets/label.h"
#include "ui/dialogs/dialog_manager.h"
#include "ui/input/ui_click_extension.h"
#include "ui/widgets/web_view_object.h"

namespace Zeph {
namespace {

const Kind<WebViewModalController> kind("WebViewModalController");

}  // namespace

void WebViewModalController::Wire(Wires& w) {
  BaseDialogContent::Wire(w);
  w(txtTitle, "txtTitle")(webViewCloseButton, "webViewCloseButton")(trWebViewSize, "trWebViewSize");
}

void WebViewModalController::Awake() {
  BaseDialogContent::Awake();
  OnTap(*webViewCloseButton, *this, [this] { OnClickBackKey(); });
}

void WebViewModalController::Initialize(const std::string& url, const std::string& title) {
  if (webView) return;
  webView = trWebViewSize->AddChild("WebViewObject").Add<WebViewObject>();
  webView->Init(true);
  webView->LoadURL(url);
  webView->SetVisibility(true);
  txtTitle->SetText(title);
  // The sheet is as long as its page, and at most as the layout has it.
  const Vec2 most = node->Size();
  // What surrounds the frame keeps its height. With a sheet of 900 and a frame of 700, a page of
  // 300 gives 900 - 700 + 300 = 500, and a page of 1000 stays at 900.
  node->SetSize({most.x, std::min(most.y, most.y - trWebViewSize->Size().y + webView->Length())});
}

void WebViewModalController::OnClickBackKey() { DialogManager::Instance()->Dismiss(); }

}  // namespace Zeph
