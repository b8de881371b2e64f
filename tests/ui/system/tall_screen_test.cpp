/*
 * Checks that TallScreen scales its node with the shape of the window and keeps it centred, and
 * that a figure on Home has its proper place on a tall window.
 */
#include "ui/system/tall_screen.h"

#include "engine/platform/view.h"
#include "engine/scene/node.h"
#include "tests/support/running_game.h"

using namespace Zeph;

namespace {

using TallScreenTest = RunningGame;

/// What is drawn over a picture keeps its place on it, whatever the window does and wherever it began.
TEST_F(TallScreenTest, FollowsTheWindowBothWays) {
  // The page is opened once, so every row changes the window under a living page, taller and wider
  // in turn.
  Open("Title");
  const struct {
    int width, height;
    // The scale is the height at a width of 640, divided by 1136, and never below 1: 500 by 1000
    // becomes 640 by 1280, and 1280 / 1136 = 1.1268.
    float scale;
  } cases[] = {{640, 1136, 1}, {640, 1422, 1.2518f}, {900, 1000, 1}, {500, 1000, 1.1268f}, {1080, 2400, 1.2518f}};
  for (const auto& [width, height, scale] : cases) {
    SCOPED_TRACE(height);
    app.view.SetWindow(width, height);
    Frames(1);
    const Box tower = app.scenes.FindFirst<TallScreen>()->node->WorldBounds();
    EXPECT_NEAR(tower.Width(), 640 * scale, 1);
    EXPECT_NEAR(tower.Middle().x, 0, 0.01);
    EXPECT_NEAR(tower.Middle().y, 0, 0.01);
  }
}

TEST_F(TallScreenTest, TheKeepersLanternIsWholeOnATallPhone) {
  app.view.SetWindow(640, 1422);
  Open("Home");
  const Box figure = Page("Home")->node->FindBelow("person")->WorldBounds();
  // The origin is the middle of the screen. Adding half of 640, and below subtracting from half of
  // 1422, gives distances from the left and upper edges.
  EXPECT_NEAR(figure.left + 320, -54, 1);
  EXPECT_NEAR(711 - figure.top, 150, 1);
  EXPECT_NEAR(figure.Width(), 850, 1);
}

}  // namespace
