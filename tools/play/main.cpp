#include <string>

#include "engine/app.h"
#include "engine/platform/memory.h"
#include "engine/platform/window.h"
#include "startup/game_start.h"

/// Opens the game in its window; a developer may name the page to begin with.
int main(int count, char** words) {
  engine::BeThrifty();
  engine::App::Setup setup;
  setup.package = Zeph::PackageFolder();
  setup.home = Zeph::HomeFolder();
  engine::App app(std::move(setup));
  Zeph::StartGame(app, count > 1 ? words[1] : "");
  Zeph::ReachFirstPage(app);
  return engine::RunInWindow(app, "灯台書庫") ? 0 : 1;
}
