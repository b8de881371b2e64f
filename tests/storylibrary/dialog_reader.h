#pragma once

#include <string>

#include "data/master_data_pack.h"
#include "data/user_data_pack.h"
#include "engine/widgets/button.h"
#include "engine/widgets/label.h"
#include "game/game_manager.h"
#include "tests/support/running_game.h"
#include "ui/dialogs/simple_dialog.h"
#include "ui/lists/scroll_list_controller.h"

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
  void Tap(engine::Node& button) {
    button.Get<engine::Button>()->clicked.Emit();
    Run(1);
  }
  /// The choice at this place of the list that the dialog shows.
  void Choose(int place) {
    engine::Node& dialog = *Zeph::DialogManager::Instance()->Current()->node;
    dialog.GetFirstBelow<engine::RecyclingList>()->JumpToDataIndex(place);
    Frames(1);
    for (const Zeph::ListRow* row : dialog.GetBelow<Zeph::ListRow>()) {
      if (row->dataIndex == place) return Tap(*row->node);
    }
    ADD_FAILURE() << "There is no choice " << place;
  }
  /// All that are in sight.
  static std::string Choices() {
    std::string texts;
    for (Zeph::ListRow* row : Zeph::DialogManager::Instance()->Current()->node->GetBelow<Zeph::ListRow>()) {
      texts += row->Part<engine::Button>().label->Text() + " ";
    }
    return texts;
  }

  Zeph::MasterDataPack& master = *Zeph::GameManager::Instance()->master;
  Zeph::UserDataPack& user = *Zeph::GameManager::Instance()->user;
};
