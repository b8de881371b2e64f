#include "engine/scene/style.h"
#include "engine/pictures/sprite.h"
#include "engine/scene/template.h"
#include "engine/widgets/button.h"
#include "engine/widgets/image.h"
#include "engine/widgets/label.h"
#include "engine/widgets/segments.h"
#include "engine/widgets/slider.h"
#include "tests/engine/widgets/touched_app.h"
#include "tests/support/shipped_package.h"

using namespace engine;

namespace {

/// Controls as the style sheet dresses them.
class StyleTest : public TouchedApp {
 protected:
  StyleTest() : TouchedApp(ShippedPackage()) {}
};

TEST_F(StyleTest, AButtonWearsItsState) {
  auto& button = Put({0, 0}, {236, 92}).Add<Button>();
  button.SetStyle("primary");
  button.SetText("はい");
  EXPECT_EQ(button.image->GetSprite()->name, "button-primary-normal");
  app.Frame(frame);

  Down({0, 0});
  EXPECT_EQ(button.image->GetSprite()->name, "button-primary-pressed");
  Frames(3);
  EXPECT_FLOAT_EQ(button.label->node->WorldPosition().y, -2);
  Up();
  Frames(10);
  EXPECT_FLOAT_EQ(button.label->node->WorldPosition().y, 0);

  button.SetInteractable(false);
  EXPECT_EQ(button.image->GetSprite()->name, "button-primary-disabled");
  EXPECT_EQ(button.label->GetColor(), app.styles.ColorNamed("sunaji"));
  button.SetStyle("quiet");
  EXPECT_EQ(button.image->GetSprite()->name, "button-quiet-disabled") << "a new style keeps the state";
}

TEST_F(StyleTest, AKnobStaysWhereAFingerHoldsIt) {
  auto& slider = Put({0, 0}, {512, 84}).Add<Slider>();  // its track is 456 long
  slider.SetStyle("bare");
  slider.SetValue(0.5f);
  Down({14, 0});
  EXPECT_EQ(slider.Value(), 0.5f);
  MoveTo({18, 0});
  EXPECT_NEAR(slider.Value(), 0.5 + 4 / 456., 1e-4);
}

TEST_F(StyleTest, NewWordsLeaveAPagesOwnPictureAndColour) {
  auto& button = Put({0, 0}, {236, 92}).Add<Button>();
  button.SetStyle("quiet");
  button.SetText("はい");
  button.SetSprite(app.sprites.Find("button-secondary-normal"));
  button.label->SetColor(White);
  Tap({0, 0});
  Frames(5);
  button.SetText("いいえ");
  EXPECT_EQ(button.image->GetSprite()->name, "button-secondary-normal");
  EXPECT_EQ(button.label->GetColor(), White);
}

TEST_F(StyleTest, WordsThatWereOffGetTheirColourBack) {
  auto& button = Put({0, 0}, {236, 92}).Add<Button>();
  const auto colors = [&](const char* style) {
    button.SetStyle(style);
    button.label->SetColor(Color{0, 1, 0});
    button.SetInteractable(false);
    const Color off = button.label->GetColor();
    button.SetInteractable(true);
    return std::pair(off, button.label->GetColor());
  };
  button.SetInteractable(false);
  button.SetText("はい");
  button.SetStyle("primary");
  button.SetInteractable(true);
  const Color own = button.label->GetColor();
  EXPECT_EQ(colors("quiet"), std::pair(app.styles.ColorNamed("sunaji"), Color{0, 1, 0}));

  button.SetInteractable(false);
  button.SetStyle("primary");
  button.SetInteractable(true);
  EXPECT_EQ(button.label->GetColor(), own) << "the new style's";
  EXPECT_NE(own, app.styles.ColorNamed("sunaji"));
}

TEST_F(StyleTest, TheSheetOfAllControlsIsComplete) {
  Node& sheet = *app.templates.Instantiate("devtools/Controls");
  Frames(3);
  const auto* segments = sheet.GetFirstBelow<Segments>();
  const Toggle* fast = segments->Toggles().back().Get();
  for (const auto* control : sheet.GetBelow<StyledControl>()) {
    Tap(control->node->WorldBounds().Middle());
    Frames(15);
  }
  EXPECT_TRUE(fast->IsOn());
  EXPECT_EQ(segments->Chosen(), fast);

  int pictures = 0;
  app.draw = [&] { ++pictures; };
  Run(2);
  pictures = 0;
  Run(2);
  EXPECT_EQ(pictures, 0) << "a still screen isn't drawn again";
}

}  // namespace
