/*
 * Lets an animator's state decide which scene is loaded. A state whose name is in the controller's
 * list replaces all scenes with the one of that name, while the controller's own node moves into
 * it and stays active; a state that is not listed changes nothing.
 */
#include "unplayed/frame/transition_controller.h"

#include "engine/scene/animator.h"
#include "engine/scene/scene.h"
#include "tests/support/running_app.h"

using namespace Zeph;

namespace {

class TransitionControllerTest : public RunningApp {};

TEST_F(TransitionControllerTest, AStateNamedLikeASceneReplacesAllOthers) {
  app.scenes.AddMaker({[](const std::string&) { return true; },
                       [](const std::string& name) { return std::make_unique<Node>(name); }});
  app.scenes.Load("Title", LoadMode::Single);
  app.Frame(0.1);
  Node& curtain = app.scenes.Find("Title")->Root().AddChild("Curtain");
  auto& animator = curtain.Add<Animator>();
  // Empty clips are enough, because just the state's name counts.
  for (const char* state : {"Idle", "Home"}) animator.states[state] = std::make_shared<Clip>();
  curtain.Add<TransitionController>().scenes = {"Home"};

  animator.Play("Idle");
  Frames(3);
  EXPECT_EQ(curtain.GetScene()->name, "Title");
  animator.Play("Home");
  Frames(3);
  ASSERT_EQ(app.scenes.All().size(), 1u);
  EXPECT_EQ(curtain.GetScene()->name, "Home");
  EXPECT_TRUE(curtain.IsActive());
}

}  // namespace
