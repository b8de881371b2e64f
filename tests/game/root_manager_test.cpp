#include "engine/pictures/texture.h"
#include "engine/scene/scene.h"
#include "game/app_mgrs.h"
#include "game/app_root_manager.h"
#include "net/cache/file_manager.h"
#include "tests/support/running_app.h"

using namespace Zeph;

namespace {

class RootManagerTest : public RunningApp {
 protected:
  Node& root = app.scenes.Active().Root();
};

TEST_F(RootManagerTest, TheFirstOneStaysAndStartsTheFiles) {
  EXPECT_EQ(AppMgrs::App(), nullptr);
  EXPECT_EQ(AppMgrs::Audio(), nullptr);
  AppMgrs::FileMgr().isReady = false;
  AppRootManager& first = root.AddChild("Managers").Add<AppRootManager>();
  root.AddChild("Again").Add<AppRootManager>();
  EXPECT_EQ(AppMgrs::App(), &first);
  EXPECT_EQ(root.Find("Again"), nullptr);
  Frames(1);
  EXPECT_TRUE(AppMgrs::FileMgr().isReady);

  first.node->Destroy();
  EXPECT_EQ(AppMgrs::App(), nullptr);
}

TEST_F(RootManagerTest, PicturesThatNobodySeesGoWhenMemoryIsWanted) {
  AppRootManager& manager = root.AddChild("Managers").Add<AppRootManager>();
  const auto seeOthers = [this] {
    Frames(1);
    for (int i = 0; i < 10; ++i) Texture::BeginPicture();
  };
  seeOthers();
  const auto picture =
      Texture::FromPacked("lamp", engine::StoredPicture::Write(1, 1, std::vector<uint8_t>(4, 255)));
  for (const bool isWanted : {false, true, false}) {
    picture->IsReadable();
    Texture::ReadWanted();
    seeOthers();
    if (isWanted) manager.MemoryReset();
    seeOthers();
    EXPECT_EQ(picture->IsHeld(), !isWanted);
  }
}

}  // namespace
