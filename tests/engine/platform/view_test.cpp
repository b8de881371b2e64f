/*
 * Checks how window pixels and the picture's units turn into each other: SetWindow gets windows of
 * several shapes, then places in one window are looked up, and last the window shrinks to nothing.
 */
#include "engine/platform/view.h"

#include <gtest/gtest.h>

using namespace engine;

TEST(ViewTest, FillsTallWindowsAndKeepsItsShapeInAllOthers) {
  struct Case {
    int width, height;
    Vec2 size;
    // Holds edges, not a size: at 1920 x 1080 the picture is 1080 * 640 / 1136 = 608 pixels wide,
    // so it spans 656 to 1264.
    Box area;
  };
  const Case cases[] = {
      {640, 1136, {640, 1136}, {0, 0, 640, 1136}},     {1080, 2160, {640, 1280}, {0, 0, 1080, 2160}},
      {1080, 1920, {640, 1136}, {0, 1, 1080, 1918}},  // a little taller than the picture
      {1920, 1080, {640, 1136}, {656, 0, 1264, 1080}}, {1, 1, {640, 1136}, {0, 0, 1, 1}},
  };
  for (const Case& each : cases) {
    View view;
    view.SetWindow(each.width, each.height);
    EXPECT_EQ(view.Size(), each.size) << each.width;
    EXPECT_EQ(view.Area(), each.area) << each.width << ": " << view.Area().left << " " << view.Area().bottom << " "
                                      << view.Area().right << " " << view.Area().top;
  }
}

TEST(ViewTest, FindsPlacesUnderTheFinger) {
  View view;
  view.SetWindow(1920, 1080);
  EXPECT_NEAR(view.FromWindow({960, 540}).x, 0, 0.01);
  EXPECT_NEAR(view.FromWindow({960, 540}).y, 0, 0.01);
  // The window counts down from its top, the game up from its middle; one unit of tolerance
  // absorbs an area kept in whole pixels.
  EXPECT_NEAR(view.FromWindow({656, 0}).x, -320, 1);
  EXPECT_NEAR(view.FromWindow({656, 0}).y, 568, 1);
  view.SetWindow(0, 0);
  EXPECT_EQ(view.Size().x, 640) << "a window put away changes nothing";
}
