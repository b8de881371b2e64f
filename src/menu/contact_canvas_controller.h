#pragma once

#include "menu/help_controller.h"
#include "menu/web_content_page.h"

namespace Zeph::Contact {

/// The contact form. The help leads here, and gets its article back.
class ContactCanvasController : public WebContentPage {
 public:
  static constexpr const char* PAGE = "Contact";
  using Args = HelpScene::HelpState;

  HelpScene::HelpState helpController;

 protected:
  void OnStart() override;
};

}  // namespace Zeph::Contact
