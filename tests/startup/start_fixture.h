#pragma once

#include "game/game_manager.h"
#include "net/cache/file_manager.h"
#include "tests/support/running_game.h"
#include "tests/support/temporary_folder.h"
#include "ui/dialogs/simple_dialog.h"

struct HasHome {
  TemporaryFolder home;
};

/// The game from its first scene on, for somebody who has never played.
class StartFixture : protected HasHome, public RunningGame {
 protected:
  explicit StartFixture(const std::filesystem::path& folder = {},
                        const std::filesystem::path& package = ShippedPackage())
      : RunningGame(package, folder.empty() ? home.path : folder) {}

  /// What is still being copied would fail during the next test.
  void TearDown() override {
    if (Zeph::GameManager::Instance()) Await([] { return Zeph::FileManager::Instance().isReady; });
    RunningGame::TearDown();
  }

  static Zeph::SimpleDialog* Dialog() {
    return dynamic_cast<Zeph::SimpleDialog*>(Zeph::DialogManager::Instance()->Current());
  }
  /// Presses a dialog's button by its place: left, middle (an only one) or right.
  void Answer(size_t place) {
    ASSERT_TRUE(Dialog());
    Dialog()->OnClick(place);
    Run(1);
  }
};
