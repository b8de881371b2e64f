/*
 * Plays short clips on one node and checks where the node stands and what it hears. Clip events,
 * finished and looped all write into one string: "!" for the event, "a." for a clip that ended,
 * "loop," for a round done. So a test reads the order of things as well as their number. Time
 * moves only through Run and Frames, which makes the expected places exact sums.
 */
#include "engine/scene/animator.h"

#include "engine/platform/view.h"
#include "engine/scene/scene.h"
#include "tests/support/running_app.h"

using namespace engine;

namespace {

struct Listener : Component {
  // Refers to the fixture's string, so events and signals mix in the order in which they come.
  std::string& heard;
  explicit Listener(std::string& all) : heard(all) {}
  bool OnEvent(std::string_view event) override {
    heard += event;
    return true;
  }
};

/// Clips of one second that lead x from 0 to 100 and call "!" in their middle.
class AnimatorTest : public RunningApp {
 protected:
  AnimatorTest() {
    for (const char* name : {"a", "b", "loop"}) {
      Clip clip{name, 1, name == std::string("loop"), {}, {{0.5f, "!"}}};
      // An empty path means the animator's own node. Its x is a hundred times the clip's time, so
      // 0.6 seconds in it is 60.
      clip.tracks.push_back({"", Clip::Value::Position, {{0, {}}, {1, {100, 0, 0}}}});
      animator.states[name] = std::make_shared<const Clip>(clip);
    }
    node.Add<Listener>(heard);
    animator.finished.Subscribe(animator, [this](const std::string& name) { heard += name + "."; });
    animator.looped.Subscribe(animator, [this](const std::string& name) { heard += name + ","; });
  }
  float X() const { return node.Position().x; }

  Node& node = app.scenes.Active().Root().AddChild("figure");
  Animator& animator = node.Add<Animator>();
  std::string heard;
};

TEST_F(AnimatorTest, WhatWaitsFollowsAtTheEndAndAfterALoopsRound) {
  animator.Play("a");
  animator.Queue("loop");
  // Ends a tenth of a second after the first clip, so the waiting one has begun but hasn't yet
  // reached its event.
  Run(1.1, 0.05);
  EXPECT_EQ(heard, "!a.");
  EXPECT_EQ(animator.Current(), "loop");
  Run(2, 0.05);
  EXPECT_EQ(heard, "!a.!loop,!loop,");
  animator.Queue("b");
  // A clip that loops isn't broken off: the queued one has to wait until the round is over.
  EXPECT_EQ(animator.Current(), "loop");
  Run(1, 0.05);
  EXPECT_EQ(animator.Current(), "b");
  animator.Play("a");
  animator.Queue("b");
  animator.Play("a");
  Run(3, 0.05);
  EXPECT_FALSE(animator.IsPlaying()) << "who plays something else clears the queue";
  animator.Queue("nothing");
  EXPECT_EQ(TakeLog().size(), 1u);
}

TEST_F(AnimatorTest, WithFewerPicturesItIsAsQuickAndMovesWithTheOthers) {
  std::string heardToo;
  auto& other = app.scenes.Active().Root().AddChild("other").Add<Animator>();
  other.node->Add<Listener>(heardToo);
  other.states = animator.states;
  other.fps = animator.fps = 8;
  animator.Play("loop");
  // Lets the other one start three frames later. Steps of 1/64 are exact in binary, so the counts
  // below suffer no rounding.
  Frames(3, 1.0 / 64);
  other.Play("loop");
  int moved = 0, together = 0;
  for (int i = 0; i < 128; ++i) {
    const float before = X(), beforeOther = other.node->Position().x;
    Frames(1, 1.0 / 64);
    if (X() != before) ++moved;
    if (X() != before && other.node->Position().x != beforeOther) ++together;
  }
  // 128 frames of 1/64 are two seconds, at 8 pictures each 16 moves. The late starter moves in the
  // very same frames, so pictures don't count from each clip's own start.
  EXPECT_EQ(moved, 16);
  EXPECT_EQ(together, 16);
  EXPECT_EQ(heard, "!loop,!loop,");
}

TEST_F(AnimatorTest, FinishedItStandsAtItsEnd) {
  animator.Play("a");
  Run(0.1);
  animator.Finish();
  // Finish doesn't skip what was still to come: the event at 0.5 is called though only 0.1 seconds
  // had passed.
  EXPECT_EQ(heard, "!a.");
  EXPECT_EQ(X(), 100);
  EXPECT_FALSE(animator.IsPlaying());
  // With nothing playing this adds nothing to the string.
  animator.Finish();
  animator.Play("loop");
  animator.Queue("a");
  // For a clip that loops it ends the current round and lets the queued one begin.
  animator.Finish();
  EXPECT_EQ(animator.Current(), "a");
  animator.Finish();
  EXPECT_EQ(heard, "!a.!loop,!a.");
}

TEST_F(AnimatorTest, StartsInItsMiddleAndHurries) {
  animator.pace = 2;
  animator.Play("a", 0.6f);
  EXPECT_NEAR(X(), 60, 0.01);
  Run(0.1, 0.05);
  // At double pace 0.1 seconds count as 0.2, which leads from 60 to 80.
  EXPECT_NEAR(X(), 80, 0.01);
  Run(0.2, 0.05);
  EXPECT_EQ(heard, "a.") << "what lies before the start isn't called";
}

TEST_F(AnimatorTest, LeadsFromWhereItStandsIntoTheNextClip) {
  animator.blend = 0.08f;
  node.SetPosition({50, 0, 0});
  animator.Play("a");
  EXPECT_EQ(X(), 50);
  Run(0.04, 0.04);
  // Halfway through the blend the old place and the clip weigh the same: 50 / 2 + 4 / 2 = 27.
  // After 0.08 seconds the clip alone is left, at 8.
  EXPECT_NEAR(X(), 27, 0.01);
  Run(0.04, 0.04);
  EXPECT_NEAR(X(), 8, 0.01);
}

TEST_F(AnimatorTest, AnOffsetCountsFromTheEdgeWhereTheNodeHangs) {
  Clip clip{"up", 1, false, {}, {}};
  // The last key is zero, so the node has to end at its own 10 above the bottom edge.
  clip.tracks.push_back({"", Clip::Value::Offset, {{0, {0, -30, 0}}, {1, {}}}});
  animator.states["up"] = std::make_shared<const Clip>(clip);
  node.SetPlacement({{0.5f, 0}, {0.5f, 0}, {0.5f, 0.5f}, {0, 10}, {}});
  for (const int height : {1422, 1136}) {
    animator.Play("up");
    Run(0.5);
    // The view changes its height in the middle of the clip. A resting place noted as a fixed
    // position would be wrong afterwards; the second round shows that no error builds up.
    app.view.SetWindow(640, height);
    Run(1);
    EXPECT_NEAR(node.AnchoredPosition().y, 10, 0.001) << height;
  }
}

}  // namespace
