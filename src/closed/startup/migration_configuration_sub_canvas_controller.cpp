/*
 * Shows a migration code, lets the player copy it and takes a password for it. The code is asked
 * for when the page starts and is kept nowhere but in its label, from which Copy reads it back.
 * The password's upper limit is set on the input field in OnAwake, the lower one is checked in
 * Commit.
 */
#include "closed/startup/migration_configuration_sub_canvas_controller.h"

#include "core/message_config.h"
#include "engine/platform/clipboard.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "engine/widgets/label.h"
#include "game/game_manager.h"
#include "net/game_lib_data.h"
#include "ui/dialogs/common_dialog.h"
#include "ui/input/input_field_controller.h"
#include "ui/input/ui_click_extension.h"

namespace Zeph {
namespace {

const Kind<MigrationConfigurationSubCanvasController> kind("MigrationConfigurationSubCanvasController");

}  // namespace

void MigrationConfigurationSubCanvasController::Wire(Wires& w) {
  w(btnCopy, "btnCopy")(btnCommit, "btnCommit")(txtMigrationCode, "txtMigrationCode");
  w(inputController, "inputController");
}

void MigrationConfigurationSubCanvasController::OnAwake() {
  inputController->SetWordCountLimit(PASS_WORD_MAX_NUM);
  OnTap(*btnCopy, *this, [this] { Copy(); });
  OnTap(*btnCommit, *this, [this] { Commit(); });
}

/// Until a code has come, the page says that there is none.
void MigrationConfigurationSubCanvasController::OnStart() {
  // The callback holds the label's reference instead of the page and tests it before use, so it
  // does not count on the page when the answer comes.
  GameManager::Instance()->gameLibData->requestMigrationCode([place = txtMigrationCode](const std::string& code) {
    if (place) place->SetText(code);
  });
}

void MigrationConfigurationSubCanvasController::Copy() const {
  engine::SetClipboard(txtMigrationCode->Text());
  CommonDialog::OkOnly("", "コピーしました");
}

void MigrationConfigurationSubCanvasController::Commit() const {
  const int length = inputController->GetInputTextLength();
  // Has to come before the test for the minimum, because 0 is also less than 8 and would get the
  // wrong message. Seven characters are refused below, eight go through.
  if (length == 0) return CommonDialog::OkOnly("", "パスワードを入力してください");
  if (length < PASS_WORD_MIN_NUM) return CommonDialog::OkOnly("", "文字数が足りないため\n設定できませんでした");
  // No callback is given, and the message below appears at once without waiting for a result.
  GameManager::Instance()->gameLibData->registerMigrationPassword(inputController->GetInputText(), {});
  CommonDialog::OkOnly("", MessageConfig::NOT_YET_MESSAGE);
}

}  // namespace Zeph
