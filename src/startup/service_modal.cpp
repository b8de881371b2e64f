#include "startup/service_modal.h"

#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "net/server_config.h"
#include "startup/tutorial_step_controller.h"
#include "ui/dialogs/common_dialog.h"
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
  OnTap(*btnTermsOfService, *this, [] { CommonDialog::WebPage(ServerConfig::TERMS_OF_SERVICE, "利用規約"); });
  OnTap(*btnSpecificCommercialTransaction, *this,
        [] { CommonDialog::WebPage(ServerConfig::PRIVACY_POLICY, "プライバシーポリシー"); });
}

}  // namespace Zeph
