/*
 * Checks that a single root manager registers itself and prepares the files, and that the error
 * panel can copy its trace. Both tests build their nodes under the active scene's root and run a
 * frame to let the components start.
 */
#include "core/app_mgrs.h"
#include "core/app_root_manager.h"
#include "core/copy_stack_trace.h"
#include "engine/platform/clipboard.h"
#include "engine/scene/scene.h"
#include "engine/widgets/button.h"
#include "engine/widgets/label.h"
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
  // Set to false first, so that the true below can only come from the frame that ran.
  AppMgrs::FileMgr().isReady = false;
  AppRootManager& first = root.AddChild("Managers").Add<AppRootManager>();
  root.AddChild("Again").Add<AppRootManager>();
  EXPECT_EQ(AppMgrs::App(), &first);
  // The second manager takes its whole node away at once, before a frame has run.
  EXPECT_EQ(root.Find("Again"), nullptr);
  Frames(1);
  EXPECT_TRUE(AppMgrs::FileMgr().isReady);

  // Destroying the node also clears the registration, so App() doesn't keep a dangling pointer.
  first.node->Destroy();
  EXPECT_EQ(AppMgrs::App(), nullptr);
}

TEST_F(RootManagerTest, TheErrorPanelCopiesItsTraceAlsoWhenItIsHidden) {
  Node& panel = root.AddChild("Error");
  CopyStackTrace& copy = panel.Add<CopyStackTrace>();
  copy.txtStackTrace = panel.AddChild("txtStackTrace").Add<Label>();
  copy.btnCopyStackTrace = panel.AddChild("btnCopyStackTrace").Add<Button>();
  copy.txtStackTrace->SetText("lamp.cpp:12");
  Frames(1);
  // The first frame hides the label, and the button must still copy its text.
  EXPECT_FALSE(copy.txtStackTrace->node->IsActive());
  copy.btnCopyStackTrace->clicked.Emit();
  EXPECT_EQ(Clipboard(), "lamp.cpp:12");
}

}  // namespace
