#include "engine/scene/tween.h"

#include "engine/platform/view.h"
#include "engine/scene/scene.h"
#include "engine/widgets/image.h"
#include "tests/support/running_app.h"

using namespace engine;

namespace {

class TweenTest : public RunningApp {
 protected:
  Tween To(float target, double seconds) {
    return app.tweens.Value(node, value, target, seconds, [this](float next) { value = next; });
  }
  std::function<void()> Note(char sign) {
    return [this, sign] { heard += sign; };
  }

  Node& node = app.scenes.Active().Root().AddChild();
  float value = 0;
  std::string heard;
};

TEST_F(TweenTest, FinishedItIsAtItsEndAndRunsWhatIsDueThere) {
  const Tween late = To(5, 1).After(2).OnEnd(Note('a'));
  Run(0.5);
  late.Finish();
  EXPECT_EQ(value, 5);
  late.Finish();
  Run(4);
  EXPECT_EQ(heard, "a") << "once";
  EXPECT_FALSE(late.IsRunning());

  const Tween pulse = app.tweens.Scale(node, {2, 2, 1}, 1).BackAndForth();
  Run(0.7);
  pulse.Finish();
  EXPECT_EQ(node.Scale(), (Vec3{1, 1, 1}));
}

TEST_F(TweenTest, AnOwnersTweensEndInTheirOrderWithAllThatFollows) {
  // A flash: up, and down after a moment, noted in the other order.
  app.tweens.Value(node, 3, 0, 0.15, [this](float next) { value = next; }).After(0.3).OnEnd(Note('d'));
  To(3, 0.15).OnEnd([this] {
    heard += 'a';
    To(9, 0.1).OnEnd([this] {
      heard += 'b';
      app.tweens.MoveX(node, 40, 0.1).OnEnd(Note('c'));
    });
  });
  app.tweens.Rotate(node, {0, 0, 180}, 1).BackAndForth();
  Run(0.1);
  app.tweens.Finish(node);
  EXPECT_EQ(heard, "abcd");
  EXPECT_EQ(value, 0);
  EXPECT_EQ(node.Position().x, 40);
  EXPECT_EQ(node.Rotation().z, 0);
  Run(1);
  EXPECT_EQ(heard, "abcd");
}

TEST_F(TweenTest, BelowANodeEverythingIsFinished) {
  auto& image = node.AddChild().Add<Image>();
  Node& other = app.scenes.Active().Root().AddChild();
  app.tweens.Alpha(image, 0, 1);
  app.tweens.MoveX(*image.node, 10, 1);
  app.tweens.MoveX(other, 10, 1);
  app.tweens.FinishBelow(node);
  EXPECT_EQ(image.GetColor().a, 0);
  EXPECT_EQ(image.node->Position().x, 10);
  EXPECT_EQ(other.Position().x, 0);
}

TEST_F(TweenTest, AChainWithoutEndIsCutOff) {
  std::function<void()> again = [&] { To(value + 1, 1).OnEnd(again); };
  again();
  app.tweens.Finish(node);
  EXPECT_GT(value, 10);
  app.tweens.Cancel(node);
}

TEST_F(TweenTest, WhatMovesAtAnEdgeOfTheScreenStaysThereWhenTheWindowChanges) {
  node.SetPlacement({{0.5f, 0}, {0.5f, 0}, {0.5f, 0.5f}, {0, 10}, {}});
  app.tweens.MoveY(node, node.Position().y + 50, 1);
  Run(0.5);
  app.view.SetWindow(640, 1422);
  Run(1);
  EXPECT_NEAR(node.AnchoredPosition().y, 60, 0.001);
  app.tweens.Move(node, node.Position() + Vec3{20, 0, 0}, 1);
  app.view.SetWindow(640, 1136);
  Run(1.1);
  EXPECT_NEAR(node.AnchoredPosition().x, 20, 0.001);
  EXPECT_NEAR(node.AnchoredPosition().y, 60, 0.001);
}

}  // namespace
