#pragma once

#include <string_view>

#include "menu/web_content_page.h"

namespace Zeph {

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

}  // namespace Zeph
