#pragma once

#include <string>

#include "data/master_data_pack.h"
#include "data/user_data_pack.h"
#include "engine/widgets/button.h"
#include "engine/widgets/label.h"
#include "game/game_manager.h"
#include "tests/support/running_game.h"
#include "ui/dialogs/simple_dialog.h"

/// A page whose questions a test reads and answers.
class DialogReader : public GameAtPage {
 protected:
  static std::string Told() {
    auto* dialog = dynamic_cast<Zeph::SimpleDialog*>(Zeph::DialogManager::Instance()->Current());
    return dialog ? dialog->Msg->Text() : "";
  }
  /// The button with this text, in the dialog or on the page.
  void Press(const std::string& text) {
    auto* dialog = Zeph::DialogManager::Instance()->Current();
    for (auto* button : (dialog ? *dialog->node : *Page(Loaded())->node).GetBelow<engine::Button>()) {
      if (!button->label || button->label->Text() != text) continue;
      button->clicked.Emit();
      Run(1);
      return;
    }
    ADD_FAILURE() << "No button " << text << ", but \"" << Told() << "\"";
  }

  Zeph::MasterDataPack& master = *Zeph::GameManager::Instance()->master;
  Zeph::UserDataPack& user = *Zeph::GameManager::Instance()->user;
};
