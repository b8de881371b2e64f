#include "devtools/copy_stack_trace.h"

#include "engine/platform/clipboard.h"
#include "engine/scene/scene.h"
#include "engine/widgets/button.h"
#include "engine/widgets/label.h"
#include "tests/support/running_app.h"

using namespace Zeph;

namespace {

TEST_F(RunningApp, TheErrorPanelCopiesItsTraceAlsoWhenItIsHidden) {
  Node& panel = app.scenes.Active().Root().AddChild("Error");
  CopyStackTrace& copy = panel.Add<CopyStackTrace>();
  copy.txtStackTrace = panel.AddChild("txtStackTrace").Add<Label>();
  copy.btnCopyStackTrace = panel.AddChild("btnCopyStackTrace").Add<Button>();
  copy.txtStackTrace->SetText("lamp.cpp:12");
  Frames(1);
  EXPECT_FALSE(copy.txtStackTrace->node->IsActive());
  copy.btnCopyStackTrace->clicked.Emit();
  EXPECT_EQ(Clipboard(), "lamp.cpp:12");
}

}  // namespace
