#include <filesystem>
#include <fstream>

#include "tests/support/running_game.h"
#include "tests/support/temporary_folder.h"

namespace fs = std::filesystem;

namespace {

/// The game's package, in which every part of a page is an empty box: only the pages themselves are whole.
struct HollowPackage {
  HollowPackage() {
    LinkShippedPackage(folder.path);
    const fs::path layouts = ShippedPackage() / "layouts";
    for (const auto& entry : fs::recursive_directory_iterator(layouts)) {
      const fs::path name = entry.path().lexically_relative(layouts), copy = folder.path / "layouts" / name;
      if (entry.is_directory() || *name.begin() == "Scenes") continue;
      fs::remove(copy);
      std::ofstream(copy) << "<node/>";
    }
  }
  TemporaryFolder folder;
};

class DamagedLayouts : protected HollowPackage, public GameAtPage {
 protected:
  DamagedLayouts() : GameAtPage(folder.path) {}
};

TEST_F(DamagedLayouts, TakeTheirPieceAlongAndNothingElse) {
  for (const char* page : {"Home", "Menu", "Library", "QuestNewStoryTabs", "QuestMainStoryTop", "DialogSamples"}) {
    Come(page);
  }
  EXPECT_FALSE(TakeLog().empty());
}

}  // namespace
