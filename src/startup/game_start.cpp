#include "startup/game_start.h"

#include <chrono>
#include <cstdlib>
#include <stdexcept>

#include "data/master_data_pack.h"
#include "data/partners/user_model.h"
#include "data/user_data_pack.h"
#include "engine/app.h"
#include "engine/base/log.h"
#include "engine/base/routine.h"
#include "engine/scene/node.h"
#include "engine/scene/scene.h"
#include "engine/scene/stack.h"
#include "engine/store/package.h"
#include "game/game_manager.h"
#include "game/sound_manager.h"
#include "localserver/catch_up.h"
#include "localserver/local_database.h"
#include "net/cache/load.h"
#include "net/cache/util_file.h"
#include "ui/system/base_content_page.h"

namespace Zeph {

namespace fs = std::filesystem;

namespace {

/// The page with which a developer has started the game; empty for players.
std::string firstPage;

}  // namespace

fs::path PackageFolder() { return fs::read_symlink("/proc/self/exe").parent_path() / "package"; }

fs::path HomeFolder() {
  const char* data = std::getenv("XDG_DATA_HOME");
  const char* user = std::getenv("HOME");
  const fs::path shelf = data && *data ? fs::path(data) : fs::path(user ? user : ".") / ".local/share";
  return shelf / "zeph";
}

void NameLayers() {
  engine::Stack::SetSortingLayers(
      {"Background", "Contents", "Chrome", "Overlay", "Cover", "Dialogs", "Dark", "Emphasis", "Guides", "Touch"});
}

void StartGame(engine::App& app, const std::string& pageName) {
  NameLayers();
  firstPage = pageName;
  GameManager::letPlayerIn = [] { GameManager::Instance()->StartRoutine(LetPlayerIn()); };
  app.scenes.Load(IsDeveloping() ? "System" : "InitExpansion", engine::LoadMode::Single);
}

void TellThatItIsOpen(engine::App& app) {
  LogError("The game is open already");
  NameLayers();
  app.scenes.Load("AlreadyOpen", engine::LoadMode::Single);
}

void ReachFirstPage(engine::App& app) {
  constexpr std::chrono::milliseconds patience(300);  // where files are missing, no page comes
  const auto isThere = [&app] {
    const auto* page = app.scenes.FindFirst<BaseContentPage>(true);
    return page && page->IsStarted();
  };
  const auto end = std::chrono::steady_clock::now() + patience;
  do {
    app.Frame(0);
  } while (!isThere() && std::chrono::steady_clock::now() < end);
  // Then nothing is there that could tell the player.
  if (app.scenes.Active().Root().Children().empty()) throw std::runtime_error("Its first pages can't be read");
}

bool IsDeveloping() { return !firstPage.empty(); }

Routine PlaceFirstPlayer() {
  const fs::path home = UtilFile::LocalPersistentCachePath();
  std::error_code isHidden;
  if (fs::exists(LocalDatabase::FilesIn(home).front(), isHidden)) co_return;
  // Most pages wait for the end of the tutorial: a developer's player has it behind him.
  const char* profile = IsDeveloping() ? "played" : "new";
  const auto place = [=, package = App::Get().package]() -> std::shared_ptr<void> {
    LocalDatabase::Place(package, profile, home);
    return nullptr;
  };
  const auto load = Load<void>::Begin("The first player", place);
  co_await load;
}

Routine LetPlayerIn() {
  co_await PlaceFirstPlayer();
  if (!IsDeveloping()) co_return;  // the title asks for his data
  GameManager& game = *GameManager::Instance();
  co_await Until([&game] { return game.master->isMasterLoadComplete; });
  LocalDatabase::Examine();  // an older edition's save needs it
  CatchUp();
  bool isRead = false;
  game.user->GetUserData([&isRead] { isRead = true; }, {});  // answered inside the call
  // When the data can't be read, the title tells the player.
  if (!isRead) co_return game.ChangeScene("Title");
  game.userModel->Initialize();
  game.ReloadHeader();
  // Whatever page he begins with: the way there would have brought its sounds.
  co_await SoundManager::Instance().Furnish();
  game.ChangeScene(firstPage, System::OwnArgs{});
}

}  // namespace Zeph
