#pragma once

#include "menu/web_content_page.h"

namespace Zeph::MenuLicense {

/// The licences of the software and fonts that the game uses.
class MenuLicenseCanvasController : public WebContentPage {
 public:
  static constexpr const char* PAGE = "MenuLicense";

 protected:
  void OnStart() override;
};

}  // namespace Zeph::MenuLicense
