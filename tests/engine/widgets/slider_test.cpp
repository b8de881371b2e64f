#include "engine/widgets/slider.h"

#include "engine/scene/node.h"
#include "tests/engine/widgets/touched_app.h"

using namespace engine;

namespace {

class SliderTest : public TouchedApp {
 protected:
  SliderTest() { slider.SetRange(0, 10); }

  Slider& slider = Put({0, 0}, {400, 80}).Add<Slider>();  // one unit of value every 40
};

TEST_F(SliderTest, ATouchBringsTheValueThere) {
  Down({-80, 0});
  EXPECT_FLOAT_EQ(slider.Value(), 3);
}

TEST_F(SliderTest, FollowsTheFingerFromTheFirstPointOnAndStopsAtItsEnds) {
  app.input.dragThreshold = 30;
  Down({0, 0});
  MoveTo({4, 0});
  EXPECT_FLOAT_EQ(slider.Value(), 5.1f);
  MoveTo({40, 0}, 4);
  EXPECT_FLOAT_EQ(slider.Value(), 6);
  MoveTo({600, 300}, 4);
  EXPECT_FLOAT_EQ(slider.Value(), 10);
  Up();
}

TEST_F(SliderTest, KeepsToItsSteps) {
  slider.SetStep(2.5f);
  std::vector<float> heard;
  slider.changed.Subscribe(slider, [&](float value) { heard.push_back(value); });
  Down({-200, 0});
  MoveTo({200, 0}, 40);
  EXPECT_EQ(heard, (std::vector{2.5f, 5.f, 7.5f, 10.f}));
}

TEST_F(SliderTest, SwitchedOffItStays) {
  slider.SetInteractable(false);
  Down({-80, 0});
  MoveTo({80, 0}, 4);
  Up();
  EXPECT_FLOAT_EQ(slider.Value(), 0);
}

}  // namespace
