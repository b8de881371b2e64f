/*
 * Takes a code and a password from two input fields and hands them on when the player confirms;
 * the other button goes back to the previous page. Verify does nothing with the result, so the
 * player sees the same message whatever he has typed.
 */
#include "closed/startup/migration_registry_top_canvas_controller.h"

#include "core/message_config.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "game/game_manager.h"
#include "net/game_lib_data.h"
#include "ui/dialogs/common_dialog.h"
#include "ui/input/input_field_controller.h"
#include "ui/input/ui_click_extension.h"

namespace Zeph {
namespace {

const Kind<MigrationRegistryTopCanvasController> kind("MigrationRegistryTopCanvasController");

}  // namespace

void MigrationRegistryTopCanvasController::Wire(Wires& w) {
  w(btnOk, "btnOk")(btnCancel, "btnCancel");
  w(inputIdController, "inputIdController")(inputPassWordController, "inputPassWordController");
}

void MigrationRegistryTopCanvasController::OnAwake() {
  OnTap(*btnOk, *this, [this] { Verify(); });
  OnTap(*btnCancel, *this, [this] { StartPrevScene(); });
}

/// This edition has no server for this, and tells the player so.
void MigrationRegistryTopCanvasController::Verify() const {
  // Both texts are passed on as they stand, empty ones included. The callback for the result is
  // there but does nothing.
  GameManager::Instance()->gameLibData->verifyMigrationCode(inputIdController->GetInputText(),
                                                            inputPassWordController->GetInputText(),
                                                            [](const GameLibData::VerifyResult&) {}, {});
  // Shown straight after the call, not in answer to it.
  CommonDialog::OkOnly("", MessageConfig::NOT_YET_MESSAGE);
}

}  // namespace Zeph
