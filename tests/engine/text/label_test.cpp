/*
 * Runs a Label inside an app: the fixture hangs it on a node of 100 by 100 with text of size 20
 * and counts pictures through the app's draw callback. The tests change text, colour or rectangle
 * and look at the count, the layout or the pixels that follow.
 */
#include "engine/widgets/label.h"

#include <algorithm>

#include "engine/platform/offscreen.h"
#include "engine/render/texture.h"
#include "engine/scene/node.h"
#include "engine/scene/scene.h"
#include "tests/support/running_app.h"

using namespace engine;

class LabelTest : public RunningApp {
 protected:
  LabelTest() {
    Node& node = app.scenes.Active().Root().AddChild("Label");
    node.SetSize({100, 100});
    label = &node.Add<Label>();
    TextStyle style;
    style.size = 20;
    label->SetStyle(style);
    label->SetFit({.wraps = true});
    app.draw = [this] { ++pictures; };
  }

  Ref<Label> label;
  int pictures = 0;
};

TEST_F(LabelTest, DrawsAnewOnlyForSomethingNew) {
  label->SetText("灯台");
  Frames(2);
  EXPECT_EQ(pictures, 1);
  label->SetText("灯台");
  // Setting what is already there must not ask for a new picture.
  label->SetColor(label->GetColor());
  label->SetFontSize(20);
  Frames(2);
  EXPECT_EQ(pictures, 1);
  label->SetText("灯");
  Frames(2);
  EXPECT_EQ(pictures, 2);
}

TEST_F(LabelTest, FollowsItsRectangle) {
  label->SetText("<color=red>灯台</color>の光が窓をよぎる");
  // Ten signs of 20 need 200, so a width of 100 takes two lines; the tags take no room.
  EXPECT_EQ(label->LineCount(), 2);
  // Places are measured from the middle of the rectangle, so its left edge is at minus half its
  // width.
  EXPECT_FLOAT_EQ(label->CharacterBox(0).left, -50);
  EXPECT_FLOAT_EQ(label->PreferredSize(60).x, 60);
  label->node->SetSize({200, 100});
  EXPECT_EQ(label->LineCount(), 1);
  EXPECT_FLOAT_EQ(label->CharacterBox(0).left, -100);
  label->SetFit({.wraps = false});
  // Without wrapping the offered 60 counts for nothing.
  EXPECT_FLOAT_EQ(label->PreferredSize(60).x, 200);
}

/// A fade through the graphic and a colour set on the label reach the same letters.
TEST_F(LabelTest, FadesAndTakesColours) {
  label->SetColor({0, 0, 0, 1});
  Graphic& graphic = *label;
  graphic.SetColor(graphic.GetColor().WithAlpha(0));
  EXPECT_EQ(label->GetColor(), Clear);
  label->SetColor({1, 0, 0, 0.5f});
  EXPECT_EQ(label->GetColor(), (Color{1, 0, 0, 0.5f}));
}

/// A phone may take the graphics driver away while the game is put aside.
TEST_F(LabelTest, ComesBackWithANewDriver) {
  label->SetText("灯台");
  label->SetColor(White);
  const auto draw = [this] {
    Offscreen screen(app, 320, 568);
    app.Frame(0.1);
    screen.Draw();
    return screen.Read();
  };
  const auto first = draw();
  const auto bright = std::count_if(first.begin(), first.end(), [](uint8_t part) { return part > 100; });
  // Each pixel has four parts and an opaque alpha alone counts once, so only the white letters can
  // bring the rest.
  EXPECT_GT(bright, 320 * 568 + 50);  // more than the alpha of a black screen
  Texture::ForgetAll();
  EXPECT_EQ(draw(), first);
}
