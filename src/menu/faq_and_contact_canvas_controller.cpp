/*
 * Shows a panel of questions beside buttons for the whole FAQ, the contact form and the licences.
 * A tapped question becomes an address through a fixed table and opens in the web view that
 * WebContentPage provides, with imgBlind laid over the page. Closing the web view lifts the blind
 * again, and the back key relies on the answer of that closing to choose between staying and
 * leaving.
 */
#include "menu/faq_and_contact_canvas_controller.h"

#include <map>
#include <string_view>

#include "core/util_string.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "game/game_manager.h"
#include "menu/menu_license_canvas_controller.h"
#include "net/server_config.h"
#include "ui/input/ui_click_extension.h"

namespace Zeph {
namespace {

const Kind<FaqAndContactCanvasController> kind("FaqAndContactCanvasController");

}  // namespace

void FaqAndContactCanvasController::Wire(Wires& w) {
  WebContentPage::Wire(w);
  w(backButton, "BackButton")(faqListButton, "faqListButton")(contactFormButton, "contactFormButton");
  w(licenseButton, "licenseButton");
  w(questionPanel, "questionPanel")(imgBlind, "imgBlind");
}

void FaqAndContactCanvasController::OnFastStart() {
  GameManager::Instance()->isInitializeStart = false;
  // The questions stay as the layout has them in a review version; only other versions switch them
  // on.
  if (!GameManager::Instance()->CheckReviewVersion()) questionPanel->SetActive(true);
}

void FaqAndContactCanvasController::OnStart() {
  OnTap(*backButton, *this, [this] { OnClickBackKey(); });
  OnTap(*faqListButton, *this, [this] { OpenWebView(ServerConfig::FAQ_SITE); });
  OnTap(*contactFormButton, *this, [this] { OpenContact(); });
  OnTap(*licenseButton, *this, [this] { GoTo<MenuLicense::MenuLicenseCanvasController>(); });
  // The lambda keeps the node's name, so one handler serves all questions and the name alone
  // chooses the answer.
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
    // "Btn_3" finds {2, 3} and adds "/2-3?site=toudai&category=2&id=3": the category and the id
    // both stand twice. A name that isn't in the table opens nothing.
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
  // False means that no web view was there to close, so this press leaves the page.
  if (!OnDestroyWebView()) StartPrevScene();
}

}  // namespace Zeph
