#pragma once

#include <string>
#include <vector>

#include "data/master_data_pack.h"
#include "data/tables/master_tables.h"
#include "engine/widgets/button.h"
#include "engine/widgets/label.h"
#include "game/game_manager.h"
#include "net/connect_container.h"
#include "net/net_work_controller.h"
#include "tests/net/cache/small_package.h"
#include "tests/support/running_game.h"
#include "tests/support/shipped_package.h"
#include "ui/dialogs/simple_dialog.h"

/// The game with its pages and dialogs, and with a test's own resources.
class RequestFixture : protected HasSmallPackage, public RunningGame {
 protected:
  using Kind = Zeph::Access::Download;

  RequestFixture() : RunningGame(WithTables(package)) {
    Open("A");
    while (!Game().master->isMasterLoadComplete) Frames(1);
    Run(0.5);
  }

  static Zeph::GameManager& Game() { return *Zeph::GameManager::Instance(); }
  static Zeph::NetWorkController& Queue() { return *Zeph::NetWorkController::Instance(); }

  /// Asks for a resource and notes in `noted` what comes.
  void Load(const std::string& name, Kind kind) {
    Zeph::ConnectContainer request(name);
    request.successCallBack = [this, name](const Zeph::Answer& answer) {
      const auto& text = Zeph::AnswerAs<std::string>(answer);
      noted.push_back(name + (!answer.has_value() ? " none"
                              : text.empty()      ? ""
                                                  : " " + text.substr(0, text.find('\0'))));
    };
    Game().DownloadRequest(std::move(request), kind);
  }
  std::vector<std::string> Heard() { return std::exchange(noted, {}); }

  static Zeph::SimpleDialog* Dialog() {
    return dynamic_cast<Zeph::SimpleDialog*>(Zeph::DialogManager::Instance()->Current());
  }
  static std::string Title() { return Dialog() ? Dialog()->Title->Text() : ""; }
  static std::string Message() { return Dialog() ? Dialog()->Msg->Text() : ""; }
  /// What the dialog lets the player do.
  static std::string Buttons() {
    std::string labels;
    if (!Dialog()) return labels;
    for (const auto& button : Dialog()->ButtonList) {
      if (button->node->IsActive()) labels += "[" + button->label->Text() + "]";
    }
    return labels;
  }
  void Press(const std::string& label) {
    const auto& buttons = Dialog()->ButtonList;
    for (size_t i = 0; i < buttons.size(); ++i) {
      if (!buttons[i]->node->IsActive() || buttons[i]->label->Text() != label) continue;
      Dialog()->OnClick(i);
      Run(0.5);
      return;
    }
    ADD_FAILURE() << "No button " << label << " in " << Title();
  }
  bool IsLoadingShown() { return Page("A")->isStopBackKey; }

  std::vector<std::string> noted;

 private:
  static std::filesystem::path WithTables(SmallPackage& package) {
    const Zeph::MasterTables tables;
    for (size_t i = 0; i < tables.startCount; ++i) {
      const std::string& name = tables.Tables()[i].name;
      package.Put(tables.FileName(name), SmallPackage::FileType::DATA, "{\"" + name + "\": []}", true);
    }
    package.Write("data/resource/sys_version_resource_novel.json", R"({"list": []})");
    return LinkShippedPackage(package.folder.path, {"data"});
  }
};
