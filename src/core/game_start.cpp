/*
 * Finds the game's folders, prepares the engine and opens the first page. StartGame has to run
 * before LetPlayerIn, since it records in isDeveloping whether a page was named, and LetPlayerIn
 * goes on to load the player only in that case.
 */
#include "core/game_start.h"

#include <cstdlib>

#include "core/game_manager.h"
#include "data/partners/user_model.h"
#include "data/user_data_pack.h"
#include "engine/app.h"
#include "engine/base/log.h"
#include "engine/base/routine.h"
#include "engine/render/stack.h"
#include "engine/scene/scene.h"
#include "localserver/local_database.h"
#include "net/cache/util_file.h"
#include "ui/system/plain_page.h"
#include "ui/system/system_scene.h"

namespace Zeph {

namespace fs = std::filesystem;

namespace {

bool isDeveloping = false;

}  // namespace

// On Linux this link names the running program, so the folder is found from any working directory.
// read_symlink throws if the link can't be read.
fs::path PackageFolder() { return fs::read_symlink("/proc/self/exe").parent_path() / "package"; }

fs::path HomeFolder() {
  const char* data = std::getenv("XDG_DATA_HOME");
  const char* user = std::getenv("HOME");
  // An empty XDG_DATA_HOME counts as unset. With HOME=/home/x the result is
  // /home/x/.local/share/zeph; without HOME it is relative to the working directory.
  const fs::path shelf = data && *data ? fs::path(data) : fs::path(user ? user : ".") / ".local/share";
  return shelf / "zeph";
}

void StartGame(engine::App& app, const std::string& pageName) {
  // Layers and pages are announced before either branch below loads anything.
  engine::Stack::SetSortingLayers(
      {"Background", "Contents", "Chrome", "Overlay", "Cover", "Dialogs", "Guides", "Touch"});
  PlainPage::Announce(app);
  isDeveloping = !pageName.empty();
  if (isDeveloping) return System::SystemScene::PreLoad(pageName, {});
  app.scenes.Load("InitExpansion", engine::LoadMode::Single);
}

bool IsDeveloping() { return isDeveloping; }

Routine LetPlayerIn() {
  // The tutorial isn't built yet, and the tabs wait for its end: an empty home gets a player who has it behind him.
  Attempt("The first player", [] {
    const fs::path home = UtilFile::LocalPersistentCachePath();
    // Only the first file is looked for: if it exists, nothing is placed, and the player's own
    // data stays.
    if (!fs::exists(LocalDatabase::FilesIn(home).front())) LocalDatabase::Place(App::Get().package, "played", home);
  });
  if (!IsDeveloping()) co_return;  // the title asks for his data
  GameManager& game = *GameManager::Instance();
  game.user->GetUserData({}, {});
  // GetUserData gets two empty callbacks, so the end of loading is noticed by polling this flag.
  co_await Until([&game] { return game.isMasterLoadComplete; });
  game.userModel->Initialize();
  game.ReloadHeader();
}

}  // namespace Zeph
