#include "tests/support/running_game.h"
#include "tests/support/temporary_folder.h"

namespace fs = std::filesystem;

namespace {

struct HasPackage {
  TemporaryFolder package;
};

struct Loss {
  std::string page, layout;
};

/// The game from a package that has lost a layout which a page adds by itself.
class MissingLayoutTest : HasPackage, public RunningGame, public testing::WithParamInterface<Loss> {
 protected:
  MissingLayoutTest() : RunningGame(Without(package.path, GetParam().layout)) {}

 private:
  static engine::App::Setup Without(const fs::path& folder, const std::string& layout) {
    for (const auto& entry : fs::directory_iterator(ShippedPackage())) {
      if (entry.path().filename() != "layouts") fs::create_symlink(entry, folder / entry.path().filename());
    }
    fs::copy(ShippedPackage() / "layouts", folder / "layouts", fs::copy_options::recursive);
    EXPECT_TRUE(fs::remove(folder / "layouts" / (layout + ".xml")));
    engine::App::Setup setup = Plain();
    setup.package = folder;
    return setup;
  }
};

TEST_P(MissingLayoutTest, LeavesAPageThatComes) {
  Open(GetParam().page);
  Run(2);
  ASSERT_TRUE(Page(GetParam().page));
  EXPECT_FALSE(Page(GetParam().page)->IsFade());  // one can leave it
  std::string told;
  for (const std::string& line : TakeLog()) told += line + "\n";
  EXPECT_NE(told.find("There is no layout \"" + GetParam().layout), std::string::npos) << told;
}

INSTANTIATE_TEST_SUITE_P(All, MissingLayoutTest,
                         testing::Values(Loss{"PartnerStory", "partner/Book"},
                                         Loss{"QuestMainStoryTop", "library/Partner"},
                                         Loss{"QuestCharaSelect", "quest/CharaView"}),
                         [](const auto& made) { return made.param.page; });

}  // namespace
