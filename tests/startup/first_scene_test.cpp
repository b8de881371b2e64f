/*
 * Checks the first scene of a start: whether the game's files are found, awaited or given up, and
 * how the preset file reaches the player's folder. FirstSceneTest replaces the lookups in the
 * shared ExpansionFiles and brings the main file through isBrought. PresetFileTest works with a
 * real package folder instead and calls the copying step directly.
 */
#include <fstream>

#include "engine/scene/input.h"
#include "engine/scene/node.h"
#include "engine/widgets/button.h"
#include "startup/expansion_files.h"
#include "startup/init_expansion_controller.h"
#include "tests/startup/start_fixture.h"

using namespace Zeph;

namespace {

class FirstSceneTest : public StartFixture {
 protected:
  FirstSceneTest() {
    // An empty path stands for a missing file. isBrought is read at each call, so a test can bring
    // the file while the game waits.
    files.mainPath = [this](const std::string&) { return std::string(isBrought ? "main" : ""); };
    files.patchPath = [](const std::string&) { return std::string("patch"); };
  }
  // The instance outlives the test, and mainPath holds this; without the reset a later call would
  // reach a fixture that is gone.
  ~FirstSceneTest() override { files = {}; }

  InitExpansionController& Scene() { return *app.scenes.FindFirst<InitExpansionController>(); }

  ExpansionFiles& files = ExpansionFiles::Instance();
  bool isBrought = false;
};

TEST_F(FirstSceneTest, WithoutItsFilesTheGameSaysSoAndEnds) {
  StartGame(app);
  Frames(2);
  EXPECT_TRUE(Scene().notice->IsActive());
  EXPECT_EQ(TakeLog().size(), 1u);
  Scene().notice->GetFirstBelow<engine::Button>()->clicked.Emit();
  EXPECT_TRUE(app.WantsToQuit());
}

TEST_F(FirstSceneTest, WhoStartsItTwiceIsToldSoAndCanOnlyClose) {
  TellThatItIsOpen(app);
  Frames(2);
  EXPECT_EQ(TakeLog().size(), 1u);
  EXPECT_FALSE(app.WantsToQuit());
  app.input.BackKey();
  Frames(1);
  EXPECT_TRUE(app.WantsToQuit());
}

TEST_F(FirstSceneTest, WaitsForFilesThatAreBrought) {
  // An empty function is enough: once fetch is set the scene waits, where without it the notice
  // comes within two frames.
  files.fetch = [] {};
  StartGame(app);
  Run(5);
  EXPECT_TRUE(Scene().fetching->IsActive());
  isBrought = true;
  Await([this] { return Page("InitSplash") != nullptr; });
}

TEST_F(FirstSceneTest, GivesUpAfterAMinuteOfFrames) {
  files.fetch = [] {};
  StartGame(app);
  // 115 frames of half a second are 57.5 seconds, 10 more make 62.5; the minute lies between.
  Frames(115, 0.5);
  EXPECT_FALSE(Scene().isTimeOut);
  Frames(10, 0.5);
  EXPECT_TRUE(Scene().isTimeOut);
  EXPECT_TRUE(Scene().notice->IsActive());
  EXPECT_FALSE(Scene().fetching->IsActive());
  EXPECT_EQ(TakeLog(), std::vector<std::string>{"フェッチタイムアウト"});
}

/// A package with nothing but the preset file.
struct HasPreset {
  HasPreset() { Write(package.path / "authenticationFile", "new"); }
  static void Write(const std::filesystem::path& file, const std::string& text) { std::ofstream(file) << text; }
  static std::string Read(const std::filesystem::path& file) {
    std::ifstream stream(file);
    return {std::istreambuf_iterator<char>(stream), {}};
  }
  TemporaryFolder package, home;
};

// HasPreset comes first, so both folders exist and the file is written before RunningApp is given
// their paths.
class PresetFileTest : protected HasPreset, public RunningApp {
 protected:
  PresetFileTest() : RunningApp(package.path, home.path) {}
  static void Copy() { InitExpansionController().CopyFiles(); }
};

TEST_F(PresetFileTest, IsCopiedOnce) {
  Copy();
  EXPECT_EQ(Read(home.path / "data/authenticationFile"), "new");
  Write(home.path / "data/authenticationFile", "the player's");
  Copy();
  EXPECT_EQ(Read(home.path / "data/authenticationFile"), "the player's");
}

TEST_F(PresetFileTest, AloneIsNoGame) {
  StartGame(app);
  EXPECT_THROW(ReachFirstPage(app), std::runtime_error);
  EXPECT_EQ(TakeLog().size(), 1u);
}

TEST_F(PresetFileTest, IsLeftOutWhereThereIsNoFolderForIt) {
  // A plain file named data stands where the folder would go; the copying has to give up without
  // an exception.
  Write(home.path / "data", "in the way");
  Copy();
  EXPECT_EQ(Read(home.path / "data"), "in the way");
}

}  // namespace
