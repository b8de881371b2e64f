#include "menu/web_content_page.h"

#include "engine/app.h"
#include "engine/scene/node.h"
#include "engine/scene/scene.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "game/game_manager.h"
#include "net/game_lib_data.h"
#include "net/server_config.h"
#include "ui/input/ui_click_extension.h"
#include "ui/widgets/web_view_object.h"

namespace Zeph {

void WebContentPage::Wire(Wires& w) { w(webViewFrame, "webViewFrame")(webViewCloseButton, "webViewCloseButton"); }

void WebContentPage::OnAwake() {
  webViewFrame->SetActive(false);
  OnTap(*webViewCloseButton, *this, [this] { OnClickClose(); });
}

void WebContentPage::OpenWebView(const std::string& url) {
  if (webView) return;
  webViewFrame->SetActive(true);
  webView = node->AddChild("WebViewObject").Add<WebViewObject>();
  webView->Init();
  webView->LoadURL(url);
  webView->SetVisibility(true);
  App::Get().scenes.size.Subscribe(*webView, [this](Vec2 screen) {
    const float below = screen.x / screen.y <= 0.5f ? 0.12f : 0.1f;
    webView->SetMargins(0, 0, 0, static_cast<int>(screen.y * below));
  });
}

/// Until the address has come the frame is empty, and can be closed.
void WebContentPage::OpenContact() {
  if (!GameLibrary::Library::IsHere()) return OpenWebView(ServerConfig::CONTACT);
  webViewFrame->SetActive(true);
  GameManager::Instance()->gameLibData->Contact(WhileThere(*this, [this](const std::string& address) {
    if (webViewFrame->IsActive()) OpenWebView(address);
  }));
}

bool WebContentPage::OnDestroyWebView() {
  webViewFrame->SetActive(false);
  if (!webView) return false;
  webView->node->Destroy();
  webView = nullptr;
  return true;
}

}  // namespace Zeph
