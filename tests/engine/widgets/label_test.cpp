/*
 * Checks a label's layout, its drawing and how rarely it asks to be drawn. The fixture puts a
 * label with letters of size 20 and wrapping lines into a square of 100, and counts the pictures
 * the app wants. Tests about layout ask the label directly. Those about looks draw into an
 * Offscreen and compare its pixels, four bytes each, or drive a Brush by hand to see which pieces
 * changed. Text with reading marks has to go through Read and TakeReadings before SetText.
 */
#include "engine/widgets/label.h"

#include <algorithm>

#include "engine/pictures/texture.h"
#include "engine/platform/view.h"
#include "engine/render/brush.h"
#include "engine/render/damage.h"
#include "engine/scene/graphic.h"
#include "engine/scene/node.h"
#include "engine/scene/scene.h"
#include "engine/scene/stack.h"
#include "engine/window/offscreen.h"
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
    // Takes the place of drawing, so the count tells how many frames wanted a new picture.
    app.draw = [this] { ++pictures; };
  }

  Ref<Label> label;
  int pictures = 0;
};

TEST_F(LabelTest, DrawsAnewOnlyForSomethingNew) {
  label->SetText("灯台");
  Frames(2);
  EXPECT_EQ(pictures, 1);
  // Text, colour and size are what they were, 20 being the size the fixture set. Setting them
  // again must not cost a picture.
  label->SetText("灯台");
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
  // Ten signs of 20 make 200: two lines of five in a width of 100, and one line once the label is
  // 200 wide. The first sign begins at the left edge, half the width from the middle.
  EXPECT_EQ(label->LineCount(), 2);
  EXPECT_FLOAT_EQ(label->CharacterBox(0).left, -50);
  EXPECT_FLOAT_EQ(label->PreferredSize(60).x, 60);
  label->node->SetSize({200, 100});
  EXPECT_EQ(label->LineCount(), 1);
  EXPECT_FLOAT_EQ(label->CharacterBox(0).left, -100);
  label->SetFit({.wraps = false});
  // Without wrapping the offered width of 60 has no say, and the label asks for its whole line.
  EXPECT_FLOAT_EQ(label->PreferredSize(60).x, 200);
}

/// A fade through the graphic and a colour set on the label reach the same letters.
TEST_F(LabelTest, FadesAndTakesColours) {
  label->SetColor({0, 0, 0, 1});
  Graphic& graphic = *label;
  // Goes through the base class on purpose: the fade must reach the label's own colour, and the
  // later SetColor must replace it.
  graphic.SetColor(graphic.GetColor().WithAlpha(0));
  EXPECT_EQ(label->GetColor(), Clear);
  label->SetColor({1, 0, 0, 0.5f});
  EXPECT_EQ(label->GetColor(), (Color{1, 0, 0, 0.5f}));
}

/// What comes later has its place already: no pixel that was drawn changes again.
TEST_F(LabelTest, ShowsABeginningWhereItWillStay) {
  MarkedText marked = Label::Read("この{便箋:びんせん}の、<color=#ff0000>𠮷野</color>か\u3099です");
  TakeReadings(marked);
  label->SetText(marked);
  label->SetColor(White);
  label->SetOutline(1, {0, 0, 1, 1});
  label->ShowAll();
  // A sign is what a reader sees as one: "𠮷" has two units and "か" brings its own voicing mark,
  // yet each counts once. The small reading above "便箋" isn't counted.
  ASSERT_EQ(label->SignCount(), 11);
  Offscreen screen(app, 320, 568);
  const auto draw = [&](int signs) {
    label->ShowOnly(signs);
    app.Frame(0.1);
    screen.Draw();
    return screen.Read();
  };
  // More signs than there are shows the whole text, which the beginnings are compared with.
  const auto whole = draw(99);
  size_t before = 0;
  for (int signs = 0; signs <= label->SignCount(); ++signs) {
    const auto picture = draw(signs);
    size_t seen = 0;
    for (size_t i = 0; i < whole.size(); i += 4) {
      const bool isLit = picture[i] > 0 || picture[i + 1] > 0 || picture[i + 2] > 0;
      seen += isLit;
      // Where neighbours' edges touch, one more may still add its light.
      if (isLit) {
        // Blue is compared, the colour of the outline. The whole text may be brighter here than
        // its beginning, but darker by no more than 2 of 255.
        EXPECT_GE(whole[i + 2] + 2, picture[i + 2]) << signs;
      }
    }
    // With no signs nothing is lit, and each further sign has to light new pixels.
    EXPECT_EQ(seen > before, signs > 0) << signs;
    before = seen;
  }
  EXPECT_EQ(draw(label->SignCount()), whole);
}

/// A stroke that lies between two pixels is two faint ones: it sends less light than a sharp one.
TEST_F(LabelTest, WordsAreAsSharpInEveryWindowAtItsTopAsBelow) {
  constexpr size_t columns = 5, rows = 8;
  Node& page = app.scenes.Active().Root().AddChild();
  page.Add<Group>().SetWhole(true);
  for (size_t i = 0; i < columns * rows; ++i) {
    Node& node = page.AddChild();
    // The odd fractions keep the words off whole pixels, so the label itself has to bring its
    // strokes onto them.
    node.SetPosition(
        {128.f * static_cast<float>(i % columns) - 256.3f, 142.f * static_cast<float>(i / columns) - 497.4f, 0});
    auto& word = node.Add<Label>();
    word.SetColor(White);
    word.SetText("一十");
  }
  for (const auto& [width, height] : {std::pair{640, 1136}, {389, 691}, {432, 768}, {1366, 768}, {601, 1067}}) {
    Offscreen screen(app, width, height);
    const Box area = app.view.Area();
    for (const float alpha : {1.f, 0.99f}) {  // a faded page is a sheet of its own
      page.Get<Group>()->SetAlpha(alpha);
      screen.Draw();
      const auto pixels = screen.Read();
      // One sum for each word. Squares make sharpness count: one pixel of 200 gives 40000, two of
      // 100 give 20000.
      std::vector<double> light(columns * rows);
      for (size_t y = 0; y < static_cast<size_t>(height); ++y) {
        for (size_t x = static_cast<size_t>(area.left); x < static_cast<size_t>(area.right); ++x) {
          const size_t column = (x - static_cast<size_t>(area.left)) * columns / static_cast<size_t>(area.Width());
          const double part = pixels[(y * static_cast<size_t>(width) + x) * 4];
          // The division by the height comes before the multiplication by the columns, as it must
          // give a whole row first: y 300 of 1136 is row 2, so the sums from 10 on.
          light[y * rows / static_cast<size_t>(height) * columns + column] += part * part;
        }
      }
      // The faintest word must reach 97 percent of the brightest, so none may be blurred where the
      // others are sharp.
      const auto [least, most] = std::ranges::minmax(light);
      EXPECT_GT(least, most * 0.97) << width << " by " << height << ", alpha " << alpha;
    }
  }
}

TEST_F(LabelTest, ASignThatComesIsAllThatIsDrawnAnew) {
  label->SetText("灯台の光が<b>窓</b>をよぎる");
  label->SetColor(White);
  Brush brush(app.view);
  Damage damage;
  for (int signs = 0; signs <= label->SignCount(); ++signs) {
    label->ShowOnly(signs);
    brush.BeginPicture(Black);
    ASSERT_TRUE(brush.Begin({.graphic = label, .clip = app.view.Bounds(), .pane = nullptr}));
    label->Draw(brush);
    // Compares these pieces with those of the round before, so it has to be called for the empty
    // text too.
    const Box changed = damage.Since(brush.Pieces());
    if (signs == 0) continue;
    const Box place = label->CharacterBox(signs - 1);
    EXPECT_FALSE(changed.IsEmpty()) << signs;
    // The change lies around the sign that came, and is narrower than two signs of 20 side by
    // side.
    EXPECT_NEAR((changed.left + changed.right) / 2, (place.left + place.right) / 2, 5) << signs;
    EXPECT_LT(changed.Width(), 25) << signs;
  }
}

TEST_F(LabelTest, KeepsPreparedTextAsItIs) {
  MarkedText marked = Label::Read("<b>{user}</b>は{鞄:かばん}を置いた");
  TakeReadings(marked);
  marked.PutIn("{user}", "<b>{標:しるべ}");
  label->SetText(marked);
  // The name's tag and mark stay letters. It has 10 signs and "は鞄を置いた" has 6, which makes 16.
  EXPECT_EQ(label->Text(), "<b>{標:しるべ}は鞄を置いた");
  EXPECT_EQ(label->SignCount(), 16);
  Frames(2);
  // The same prepared text again is nothing new, so the count stays at 1.
  label->SetText(marked);
  Frames(2);
  EXPECT_EQ(pictures, 1);
  label->SetText("{鞄:かばん}");  // others may hold braces
  EXPECT_EQ(label->SignCount(), 7);
}

/// A phone may take the graphics driver away while the game is put aside.
TEST_F(LabelTest, ComesBackWithANewDriver) {
  label->SetText("灯台");
  label->SetColor(White);
  // Each call makes a screen of its own, so the second picture can't borrow from the first.
  const auto draw = [this] {
    Offscreen screen(app, 320, 568);
    app.Frame(0.1);
    screen.Draw();
    return screen.Read();
  };
  const auto first = draw();
  const auto bright = std::count_if(first.begin(), first.end(), [](uint8_t part) { return part > 100; });
  EXPECT_GT(bright, 320 * 568 + 50);  // more than the alpha of a black screen
  Texture::ForgetAll();
  EXPECT_EQ(draw(), first);
}
