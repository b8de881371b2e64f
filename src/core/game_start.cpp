#include "core/game_start.h"

#include <cstdlib>

#include "engine/app.h"
#include "engine/render/stack.h"
#include "ui/system/plain_page.h"
#include "ui/system/system_scene.h"

namespace Zeph {

namespace fs = std::filesystem;

fs::path PackageFolder() { return fs::read_symlink("/proc/self/exe").parent_path() / "package"; }

fs::path HomeFolder() {
  const char* data = std::getenv("XDG_DATA_HOME");
  const char* user = std::getenv("HOME");
  const fs::path shelf = data && *data ? fs::path(data) : fs::path(user ? user : ".") / ".local/share";
  return shelf / "zeph";
}

void StartGame(engine::App& app, const std::string& pageName) {
  engine::Stack::SetSortingLayers(
      {"Background", "Contents", "Chrome", "Overlay", "Cover", "Dialogs", "Guides", "Touch"});
  PlainPage::Announce(app);
  System::SystemScene::PreLoad(pageName.empty() ? "Home" : pageName, {});
}

}  // namespace Zeph
