/*
 * Touches a button of 200 by 80 with one or two fingers and checks its look and its clicks
 * separately, as the two don't follow the same rules. The fixture counts clicks through the
 * button's event. Touches come from the helpers of TouchedApp or, where two fingers are needed,
 * straight from the app's input. Looks change over several frames, so the tests let some pass
 * before they compare a state at rest.
 */
#include "engine/widgets/control.h"

#include "engine/scene/graphic.h"
#include "engine/scene/node.h"
#include "engine/widgets/button.h"
#include "tests/engine/widgets/touched_app.h"

using namespace engine;

namespace {

class ControlTest : public TouchedApp {
 protected:
  ControlTest() {
    button.clicked.Subscribe(button, [this] { ++clicks; });
    app.Frame(frame);
  }

  Button& button = Put({0, 0}, {200, 80}).Add<Button>();
  int clicks = 0;
};

TEST_F(ControlTest, AnswersInTheSameFrameAndSpringsBack) {
  Down({50, 20});
  EXPECT_EQ(button.GetState(), Control::State::Pressed);
  Frames(5);
  Up();
  EXPECT_EQ(button.GetState(), Control::State::Normal);
  EXPECT_EQ(clicks, 1);
}

TEST_F(ControlTest, ShowsEvenTheQuickestTap) {
  // The finger is up again already, yet the pressed look must stay long enough to be seen.
  Tap({0, 0});
  EXPECT_EQ(button.GetState(), Control::State::Pressed);
  Frames(3);
  EXPECT_EQ(button.GetState(), Control::State::Normal);
  EXPECT_EQ(clicks, 1);
}

TEST_F(ControlTest, SpringsBackUnderAFingerThatLeaves) {
  Down({0, 0});
  MoveTo({0, 200}, 5);
  EXPECT_EQ(button.GetState(), Control::State::Normal);
  // Still the same touch: coming back presses the button again. Where the finger is lifted
  // decides, and that is outside, so nothing is clicked.
  MoveTo({0, 10}, 1);
  EXPECT_EQ(button.GetState(), Control::State::Pressed);
  MoveTo({0, 200}, 1);
  Up();
  EXPECT_EQ(clicks, 0);
}

TEST_F(ControlTest, CantBeTouchedWhileItIsFlat) {
  button.node->SetScale({0, 0, 0});
  Tap({0, 0});
  Frames(3);
  EXPECT_EQ(clicks, 0);
}

TEST_F(ControlTest, ReactsOnlyWhenEverybodyAgrees) {
  auto& group = button.node->Add<Group>();
  // A lock or a closed group stops the click but leaves the look as it is. The button looks
  // disabled just where SetInteractable got false.
  const struct {
    bool isOn, isLocked, isGroupOpen;
    Control::State look;
  } cases[] = {
      {true, false, true, Control::State::Normal},    {false, false, true, Control::State::Disabled},
      {true, true, true, Control::State::Normal},     {true, false, false, Control::State::Normal},
      {false, true, false, Control::State::Disabled},
  };
  for (const auto& [isOn, isLocked, isGroupOpen, look] : cases) {
    button.SetInteractable(isOn);
    button.SetLocked(isLocked);
    group.isInteractable = isGroupOpen;
    clicks = 0;
    Tap({0, 0});
    EXPECT_EQ(clicks, isOn && !isLocked && isGroupOpen) << isOn << isLocked << isGroupOpen;
    // The press of a case that does react has to spring back before the look is compared.
    Frames(5);
    EXPECT_EQ(button.GetState(), look) << isOn << isLocked << isGroupOpen;
  }
}

TEST_F(ControlTest, AfterAPinchOneFingerCountsAgain) {
  app.input.isMultiTouch = true;
  for (const int each : {0, 1}) app.input.PointerDown(each, {0, 200});
  for (const int each : {0, 1}) app.input.PointerUp(each, {0, 200});
  app.Frame(frame);
  app.input.isMultiTouch = false;
  Down({0, 200});
  EXPECT_TRUE(app.input.PressedAt());
  // The first finger is still down on an empty place, so a second one on the button must not
  // click. The pinch before must not have left a finger counted as down either.
  app.input.PointerDown(1, {0, 0});
  app.input.PointerUp(1, {0, 0});
  Up();
  EXPECT_EQ(clicks, 0);
  Tap({0, 0});
  EXPECT_EQ(clicks, 1);
}

// The button reaches 10 from its middle but answers at 39. At 41 it doesn't, so the count stays at
// 1.
TEST_F(ControlTest, ASmallOneIsHitAroundItself) {
  button.node->SetSize({20, 20});
  Tap({0, 39});
  EXPECT_EQ(clicks, 1);
  Tap({0, 41});
  EXPECT_EQ(clicks, 1);
}

}  // namespace
