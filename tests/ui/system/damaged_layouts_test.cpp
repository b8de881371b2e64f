#include <filesystem>
#include <fstream>

#include "tests/support/running_game.h"
#include "tests/support/temporary_folder.h"

namespace fs = std::filesystem;

namespace {

/// The game's package, in which every part of a page is an empty box: only the pages themselves are whole.
struct HollowPackage {
  HollowPackage() {
    for (const auto& entry : fs::directory_iterator(ShippedPackage())) {
      if (entry.path().filename() != "layouts") fs::create_symlink(entry, folder.path / entry.path().filename());
    }
    const fs::path layouts = ShippedPackage() / "layouts";
    for (const auto& entry : fs::recursive_directory_iterator(layouts)) {
      if (!entry.is_regular_file()) continue;
      const fs::path name = entry.path().lexically_relative(layouts), copy = folder.path / "layouts" / name;
      fs::create_directories(copy.parent_path());
      if (*name.begin() == "Scenes") {
        fs::create_symlink(entry, copy);
      } else {
        std::ofstream(copy) << "<node/>";
      }
    }
  }
  TemporaryFolder folder;
};

class DamagedLayouts : protected HollowPackage, public GameAtPage {
 protected:
  DamagedLayouts() : GameAtPage(WithHollowPackage()) {}
  engine::App::Setup WithHollowPackage() const {
    engine::App::Setup setup = WithPackage();
    setup.package = folder.path;
    return setup;
  }
};

TEST_F(DamagedLayouts, TakeTheirPieceAlongAndNothingElse) {
  for (const char* page : {"Home", "Menu", "Library", "QuestNewStoryTabs", "QuestMainStoryTop", "DialogSamples"}) {
    Come(page);
  }
  EXPECT_FALSE(TakeLog().empty());
}

}  // namespace
