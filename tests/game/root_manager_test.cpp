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

}  // namespace
