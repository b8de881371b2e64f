/*
 * Shows web pages inside the game: the questions, the contact form and the licences share one base
 * that opens a web view and takes it down again. Wire has to run before OnAwake, which uses the
 * frame and its close button; OnStart then opens an address at once or hooks up the buttons that
 * do. The shared state is webView: while it is set, OpenWebView ignores another address, so
 * OnDestroyWebView has to clear it before the next page can open.
 */
#include "menu/web_pages.h"

#include <map>

#include "core/game_manager.h"
#include "core/util_string.h"
#include "engine/app.h"
#include "engine/platform/view.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "net/game_lib_data.h"
#include "net/server_config.h"
#include "ui/input/ui_click_extension.h"
#include "ui/widgets/web_view_object.h"

namespace Zeph {
namespace {

const Kind<FaqAndContactCanvasController> faqKind("FaqAndContactCanvasController");
const Kind<Contact::ContactCanvasController> contactKind("ContactCanvasController");
const Kind<MenuLicense::MenuLicenseCanvasController> licenseKind("MenuLicenseCanvasController");

}  // namespace

void WebContentPage::Wire(Wires& w) { w(webViewFrame, "webViewFrame")(webViewCloseButton, "webViewCloseButton"); }

void WebContentPage::OnAwake() {
  webViewFrame->SetActive(false);
  // The tap goes through the virtual OnClickClose, so the questions page closes only its web view
  // where the other pages go back.
  OnTap(*webViewCloseButton, *this, [this] { OnClickClose(); });
}

void WebContentPage::OpenWebView(const std::string& url) {
  if (webView) return;
  webViewFrame->SetActive(true);
  webView = node->AddChild("WebViewObject").Add<WebViewObject>();
  webView->Init();
  webView->LoadURL(url);
  webView->SetVisibility(true);
  const Box screen = App::Get().view.Bounds();
  // Tall screens leave more room below. 1080 x 2160 has a ratio of 0.5 and gets a margin of 259
  // pixels; 1080 x 1920 has 0.5625 and gets 192.
  const float below = screen.Width() / screen.Height() <= 0.5f ? 0.12f : 0.1f;
  webView->SetMargins(0, 0, 0, static_cast<int>(screen.Height() * below));
}

/// Until the address has come the frame is empty, and can be closed.
void WebContentPage::OpenContact() {
  if (!GameLibrary::Library::IsHere()) return OpenWebView(ServerConfig::CONTACT);
  webViewFrame->SetActive(true);
  // The address may come late. The callback therefore checks that the page still exists and that
  // its frame is still shown; a player who closed the frame in the meantime gets no web view.
  GameManager::Instance()->gameLibData->Contact([page = Ref(this)](const std::string& address) {
    if (page && page->webViewFrame->IsActive()) page->OpenWebView(address);
  });
}

bool WebContentPage::OnDestroyWebView() {
  // The frame is hidden even without a web view, because OpenContact shows it empty while the
  // address is on its way.
  webViewFrame->SetActive(false);
  if (!webView) return false;
  webView->node->Destroy();
  // Without this reset OpenWebView would refuse every later address.
  webView = nullptr;
  return true;
}

// ---------------------------------------------------------------- questions

void FaqAndContactCanvasController::Wire(Wires& w) {
  WebContentPage::Wire(w);
  w(backButton, "BackButton")(faqListButton, "faqListButton")(contactFormButton, "contactFormButton");
  w(licenseButton, "licenseButton");
  w(questionPanel, "questionPanel")(imgBlind, "imgBlind");
}

void FaqAndContactCanvasController::OnFastStart() {
  GameManager::Instance()->isInitializeStart = false;
  if (!GameManager::Instance()->CheckReviewVersion()) questionPanel->SetActive(true);
}

void FaqAndContactCanvasController::OnStart() {
  OnTap(*backButton, *this, [this] { OnClickBackKey(); });
  OnTap(*faqListButton, *this, [this] { OpenWebView(ServerConfig::FAQ_SITE); });
  OnTap(*contactFormButton, *this, [this] { OpenContact(); });
  OnTap(*licenseButton, *this, [this] { GoTo<MenuLicense::MenuLicenseCanvasController>(); });
  for (Button* question : questionPanel->GetBelow<Button>(true)) {
    OnTap(*question, *this, [this, name = question->node->name] { OnClickQuestionListButton(name); });
  }
}

void FaqAndContactCanvasController::OnClickQuestionListButton(std::string_view name) {
  struct Question {
    int category, id;
  };
  static const std::map<std::string_view, Question> questions = {
      {"Btn_1", {4, 1}}, {"Btn_2", {3, 2}}, {"Btn_3", {2, 3}}, {"Btn_4", {2, 4}}, {"Btn_5", {4, 5}}};
  if (const auto found = questions.find(name); found != questions.end()) {
    // The category goes in twice: "Btn_2" stands for {3, 2} and yields
    // "/3-2?site=toudai&category=3&id=2". An unknown name opens no address.
    OpenWebView(ServerConfig::FAQ_SITE + UtilString::Format("/{0}-{1}?site=toudai&category={0}&id={1}",
                                                            found->second.category, found->second.id));
  }
  imgBlind->SetActive(true);
}

bool FaqAndContactCanvasController::OnDestroyWebView() {
  imgBlind->SetActive(false);
  return WebContentPage::OnDestroyWebView();
}

void FaqAndContactCanvasController::OnClickBackKey() {
  // The first press closes an open web view and stays here; only a press with none open leaves the
  // page.
  if (!OnDestroyWebView()) StartPrevScene();
}

// ---------------------------------------------------------------- the others

void Contact::ContactCanvasController::OnStart() {
  helpController = GetArgs<Args>();
  // The state that came in is also what the previous page is given on return, so it is handed on
  // before the player can leave.
  SetPrevArgs(helpController);
  OpenContact();
}

void MenuLicense::MenuLicenseCanvasController::OnStart() { OpenWebView(ServerConfig::LICENSE_URL); }

}  // namespace Zeph
