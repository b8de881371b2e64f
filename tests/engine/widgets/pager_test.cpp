#include "engine/widgets/pager.h"

#include "engine/scene/node.h"
#include "tests/engine/widgets/touched_app.h"

using namespace engine;

namespace {

TEST_F(TouchedApp, APagerTurnsOnePageASwipe) {
  Node& node = Put({0, 0}, {600, 400});
  auto& pager = node.Add<Pager>();
  std::string told;
  pager.turned.Subscribe(pager, [&](int page) { told += std::to_string(page); });
  for (int i = 0; i < 4; ++i) pager.Content()->AddChild();
  app.Frame(frame);

  const auto swipe = [&](float way, int frames) {
    Down({0, 0});
    MoveTo({way, 0}, frames);
    Up();
    Run(1);
  };
  swipe(-250, 2);  // thrown, but only one page far
  EXPECT_FLOAT_EQ(pager.Offset().x, 600);
  swipe(-100, 30);  // slow and short: back again
  EXPECT_FLOAT_EQ(pager.Offset().x, 600);
  swipe(-350, 40);  // slow, but past the middle
  EXPECT_EQ(pager.CurrentPage(), 2);
  swipe(200, 2);
  pager.GoToNextPage();
  pager.GoToNextPage();
  Run(1);
  pager.GoToNextPage();
  Run(1);
  EXPECT_EQ(told, "12123");

  // A finger that stops it in between doesn't leave it there.
  pager.GoToPage(2);
  Frames(4);
  Tap({0, 0});
  Run(1);
  EXPECT_FLOAT_EQ(pager.Offset().x, 1200);
}

/// A touchpad sends many small parts of a notch, and goes on for a while.
TEST_F(TouchedApp, AWheelTurnsAPagersPageAtEachNotch) {
  Node& node = Put({0, 0}, {600, 400});
  auto& pager = node.Add<Pager>();
  for (int i = 0; i < 4; ++i) pager.Content()->AddChild();
  app.Frame(frame);
  const auto turn = [&](float notches, int times) {
    for (int i = 0; i < times; ++i) {
      app.input.Wheel({0, 0}, notches);
      app.Frame(frame);
    }
    Run(1);
    return pager.CurrentPage();
  };
  EXPECT_EQ(turn(0.2f, 4), 0);
  EXPECT_EQ(turn(0.25f, 1), 1);
  EXPECT_EQ(turn(0.25f, 12), 2) << "what comes while a page turns doesn't count";
  EXPECT_EQ(turn(1, 1), 3);
  EXPECT_EQ(turn(-0.5f, 2), 2);
}

}  // namespace
