#include "net/cache/file_manager.h"

#include <chrono>
#include <thread>

#include "engine/base/routine.h"
#include "game/app_mgrs.h"
#include "net/cache/util_file.h"
#include "tests/net/cache/small_package.h"
#include "tests/support/running_game.h"
#include "tests/support/shipped_package.h"
#include "ui/dialogs/simple_dialog.h"

using namespace Zeph;

namespace {

/// The real layouts and pictures, with resources of the test's own.
class FileManagerTest : protected HasSmallPackage, public RunningGame {
 protected:
  FileManagerTest() : RunningGame(LinkShippedPackage(package.folder.path, {"data", "buildin"})) {}
};

TEST_F(FileManagerTest, MediaLieInTheirFolderBeforeTheGameIsReady) {
  using FileType = SmallPackage::FileType;
  package.Write("buildin/movie/novel/noise.usm", "a movie");
  package.Put("sound/voice/a.acb", FileType::SOUND, "a voice", false);
  package.Put("sound/voice/old.acb", FileType::SOUND, "nobody says that any more", false, 1);
  package.Put("sound/bgm/b.acb", FileType::CUE_SHEET, "no sound of the list", false);
  package.Put("sound/voice/odd.acb", FileType::SOUND, "", false);
  const auto odd = package.folder.path / "data/sound/voice/odd.acb";
  std::filesystem::remove(odd);
  std::filesystem::create_symlink(odd, odd);  // the disk can't say what it is
  Open("A");
  EXPECT_TRUE(AppMgrs::FileMgr().isCopy);
  EXPECT_TRUE(AppMgrs::FileMgr().isReady);
  const auto lies = [](const std::string& name) {
    return std::filesystem::is_regular_file(UtilFile::LocalMediaCachePath() + name);
  };
  EXPECT_TRUE(lies("movie/novel/noise.usm"));
  EXPECT_TRUE(lies("sound/voice/a.acb"));
  EXPECT_FALSE(lies("sound/voice/old.acb"));
  EXPECT_FALSE(lies("sound/bgm/b.acb"));
  TakeLog();  // there is no sound configuration
}

TEST_F(FileManagerTest, AGameWithoutItsListOfFilesSaysSoAndEnds) {
  package.Write("data/resource/sys_resource_version_master.bin", "half of i");
  Open("A");
  EXPECT_EQ(TakeLog(), std::vector<std::string>{"The list of resource versions can't be read"});
  EXPECT_FALSE(AppMgrs::FileMgr().isReady);
  const auto dialogs = app.scenes.FindAll<SimpleDialog>();
  ASSERT_EQ(dialogs.size(), 1u);
  EXPECT_FALSE(app.WantsToQuit());
  dialogs.front()->OnClickBackKey();  // as its only button does
  EXPECT_TRUE(app.WantsToQuit());
}

using LocalFileTest = WithSmallPackage;

TEST_F(LocalFileTest, FilesThatAreKeptHideTheirNames) {
  FileManager& files = FileManager::Instance();
  const std::string folder = UtilFile::LocalPersistentCachePath() + "kept";
  const Object somebody;
  int written = 0;
  for (const std::string name : {"a/1.txt", "a/2.txt"}) {
    app.routines.Start(somebody, files.LocalFileWrite(folder, name, "in " + name, false, [&] { ++written; }));
  }
  EXPECT_EQ(written, 0);
  for (int i = 0; i < 1000 && written < 2; ++i) {
    Frames(1);
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
  }
  EXPECT_EQ(written, 2);
  EXPECT_EQ(files.workCount, 0);
  EXPECT_FALSE(std::filesystem::exists(folder + "/a"));
  const std::string hidden = FileManager::HashFilename("a/1.txt", false);
  EXPECT_EQ(FileManager::LocalFileRead(folder, hidden), "in a/1.txt");
  FileManager::LocalFileDelete(folder, "a/1.txt", false);
  EXPECT_EQ(FileManager::LocalFileRead(folder, hidden), "");
  EXPECT_TRUE(FileManager::LocalFileIsIn(folder, FileManager::HashFilename("a/2.txt", false)));
}

}  // namespace
