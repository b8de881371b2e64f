#include "menu/menu_license_canvas_controller.h"

#include "engine/scene/template.h"
#include "net/server_config.h"

namespace Zeph::MenuLicense {
namespace {

const Kind<MenuLicenseCanvasController> kind("MenuLicenseCanvasController");

}  // namespace

void MenuLicenseCanvasController::OnStart() { OpenWebView(ServerConfig::LICENSE_URL); }

}  // namespace Zeph::MenuLicense
