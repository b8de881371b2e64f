#include <string>

#include "engine/app.h"
#include "engine/platform/memory.h"
#include "engine/platform/window.h"
#include "engine/store/folder_lock.h"
#include "startup/game_start.h"

/// Opens the game in its window; a developer may name the page to begin with.
int main(int count, char** words) {
  engine::BeThrifty();
  engine::App::Setup setup;
  setup.package = Zeph::PackageFolder();
  setup.home = Zeph::HomeFolder();
  const engine::FolderLock home(setup.home);
  if (!home.IsOurs()) setup.home.clear();
  engine::App app(std::move(setup));
  if (home.IsOurs()) {
    Zeph::StartGame(app, count > 1 ? words[1] : "");
    Zeph::ReachFirstPage(app);
  } else {
    Zeph::TellThatItIsOpen(app);
  }
  const bool wasShown = engine::RunInWindow(app, "灯台書庫");
  return wasShown && home.IsOurs() ? 0 : 1;
}
