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

}  // namespace
