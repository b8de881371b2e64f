#include "startup/service_modal.h"

#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "net/server_config.h"
#include "startup/tutorial_step_controller.h"
#include "ui/dialogs/dialog_manager.h"
#include "ui/dialogs/web_view_modal_controller.h"
#include "ui/input/ui_click_extension.h"

namespace Zeph {
namespace {

const Kind<ServiceModal> kind("ServiceModal");

}  // namespace

void ServiceModal::Wire(Wires& w) {
  w(btnClose, "btnClose")(btnTermsOfService, "btnTermsOfService");
  w(btnSpecificCommercialTransaction, "btnSpecificCommercialTransaction");
}

void ServiceModal::Awake() {
  OnTap(*btnClose, *this, [] { TutorialStepController::Instance().NextStep(); });
  OnTap(*btnTermsOfService, *this, [] { OpenWebView(ServerConfig::TERMS_OF_SERVICE, "利用規約"); });
  OnTap(*btnSpecificCommercialTransaction, *this,
        [] { OpenWebView(ServerConfig::PRIVACY_POLICY, "プライバシーポリシー"); });
}

void ServiceModal::OpenWebView(const char* url, const char* title) {
  DialogManager* dialogs = DialogManager::Instance();
  auto* modal = dialogs->CreateCustomDialog<WebViewModalController>("Dialog/Shop/WebViewModal");
  dialogs->Show(modal);
  modal->Initialize(url, title);
}

}  // namespace Zeph
