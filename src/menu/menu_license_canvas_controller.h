#pragma once

#include "menu/web_content_page.h"

namespace Zeph::MenuLicense {

/// Whose work the game stands on.
class MenuLicenseCanvasController : public WebContentPage {
 public:
  static constexpr const char* PAGE = "MenuLicense";

 protected:
  void OnStart() override;
};

}  // namespace Zeph::MenuLicense
