/*
 * Packs a small SVG person into a figure, reads it back and checks the drawn pixels. MakeFigure's
 * files go into a Bundle, FigureParts::Read takes the parts from there, and LayeredFigure shows
 * them. The tests change face, lids, colour and place, then draw and compare single points as hex
 * colours; blinking is followed frame by frame instead.
 */
#include "engine/figure/layered_figure.h"

#include <set>

#include "pack/archive.h"
#include "pack/figure.h"
#include "tests/engine/render/drawn_app.h"

using namespace engine;

namespace {

/// A bundle, as far as a figure asks.
struct Bundle {
  pack::NamedFiles files;

  // An unknown name gives an empty string, not an error.
  std::string LoadBytes(const std::string& name) const {
    for (const auto& [known, content] : files) {
      if (known == name) return content;
    }
    return {};
  }
  std::shared_ptr<Texture> LoadTexture(const std::string& name) const {
    return Texture::FromEncoded(LoadBytes(name));
  }
};

/// Blue, with a bar for the eyes and one for the mouth; a green lock of hair lies over the left half of the eyes.
constexpr const char* person = R"(<svg xmlns='http://www.w3.org/2000/svg' width='1000' height='1600'>
  <g id='body'><path fill='#0000ff' d='M100 100h800v1200h-800z'/></g>
  <g id='eyes1'><path fill='#ffffff' d='M400 300h200v40h-200z'/></g>
  <g id='eyes2' display='none'><path fill='#808080' d='M400 300h200v40h-200z'/></g>
  <g id='eyes3' display='none'><path fill='#000000' d='M400 300h200v40h-200z'/></g>
  <g id='eyes1-smile' display='none'><path fill='#ffff00' d='M400 300h200v40h-200z'/></g>
  <g id='face-Base'><path fill='#ff0000' d='M440 500h120v40h-120z'/></g>
  <g id='face-smile' display='none'><path fill='#ff00ff' d='M440 500h120v60h-120z'/></g>
  <g id='hair-front'><path fill='#00ff00' d='M380 200h100v120h-100z'/></g>
</svg>)";

class LayeredFigureTest : public DrawnApp {
 protected:
  LayeredFigureTest() {
    figure.Show(FigureParts::Read(Bundle{pack::FilesOf(pack::MakeFigure("person.svg", person))}));
    figure.SetColor(White);
  }
  /// Hair over the eye, the other eye, mouth, and what is beside them; drawn at half the size.
  std::string Look() {
    Draw();
    // Points count double on the canvas. The first is 440, 310, where the hair covers the eye; the
    // fourth is 500, 550, below the plain mouth, which ends at 540, but inside the smiling one,
    // which reaches 560.
    return At(220, 155) + " " + At(280, 160) + " " + At(250, 260) + " " + At(250, 275) + " " + At(100, 400);
  }

  LayeredFigure& figure = Rectangle(root, 0, 0, 500, 800).Add<LayeredFigure>();
};

TEST_F(LayeredFigureTest, ChangesFaceAndLidsBelowTheHair) {
  figure.blinksByItself = false;
  ASSERT_TRUE(figure.Parts());
  EXPECT_EQ(Look(), "00ff00 ffffff ff0000 0000ff 0000ff");
  figure.SetFace("smile");
  EXPECT_EQ(Look(), "00ff00 ffff00 ff00ff ff00ff 0000ff");
  // There are no half-closed eyes for the smile, so the plain eyes2 stand in while the mouth keeps
  // smiling.
  figure.SetLids(LayeredFigure::Lids::Half);
  EXPECT_EQ(Look(), "00ff00 808080 ff00ff ff00ff 0000ff");
  figure.SetLids(LayeredFigure::Lids::Closed);
  // No layer is named after this face, so the mouth falls back to face-Base.
  figure.SetFace("puzzled");
  EXPECT_EQ(Look(), "00ff00 000000 ff0000 0000ff 0000ff");
}

TEST_F(LayeredFigureTest, FadesAsOne) {
  figure.SetColor(White.WithAlpha(0.5f));
  Draw();
  // Both rows of points lie on the bare body, close around eyes, mouth and hair. Half of blue over
  // black is 80; where the body was blended twice it would come out brighter, near bf.
  for (const int x : {60, 190, 210, 290, 310, 440}) EXPECT_EQ(At(x, 180), "000080") << x;
  for (const int y : {60, 145, 175, 240, 290, 600}) EXPECT_EQ(At(245, y), "000080") << y;
}

TEST_F(LayeredFigureTest, HangsSoThatHeStandsOnTheScreensLowerEdge) {
  Node& stage = root.AddChild();
  stage.SetPosition({0, -568, 0});
  auto& shown = stage.AddChild().Add<LayeredFigure>();
  shown.Show(figure.Parts());
  // The fixture's own figure would otherwise be drawn as well and could pass for the one that is
  // tested.
  figure.Show(nullptr);
  shown.Hang();
  const auto isPerson = [&](int x, int y) { return At(x, y) == "0000ff"; };
  Draw();
  // His canvas lies at -208, 86; on it he begins at 100, 100.
  EXPECT_TRUE(isPerson(300, 186) && isPerson(0, 1135));
  EXPECT_FALSE(isPerson(300, 185));
  shown.node->SetPosition({160, 0, 0});
  Draw();
  // His left edge moves from -208 + 100 = -108 by 160 to 52, so column 52 is his and 51 isn't.
  EXPECT_TRUE(isPerson(300, 186) && isPerson(52, 1000));
  EXPECT_FALSE(isPerson(51, 1000));
}

TEST_F(LayeredFigureTest, BlinksNowAndThen) {
  std::set<long> pauses;
  std::string seen = "1";
  double open = 0;
  for (double time = 0; time < 300; time += 1.0 / 30) {
    Frames(1);
    // Open, half and closed become '1', '2' and '3', so one blink reads "12321".
    const char lids = static_cast<char>('1' + static_cast<int>(figure.GetLids()));
    // Both checks compare with the previous frame's lids and so must come before seen grows. The
    // set keeps each pause once, in whole seconds, so its size counts different lengths.
    if (lids == '2' && seen.back() == '1') pauses.insert(std::lround(time - open));
    if (lids == '1' && seen.back() == '2') open = time;
    if (lids != seen.back()) seen += lids;
  }
  EXPECT_EQ(seen.substr(0, 9), "123212321");
  EXPECT_GE(pauses.size(), 4u) << "not like a clock";
  EXPECT_GE(*pauses.begin(), 5);
  EXPECT_LE(*pauses.rbegin(), 11);
}

TEST_F(LayeredFigureTest, IsNothingWhenItCannotBeRead) {
  EXPECT_FALSE(FigureParts::Read("{}", figure.Parts()->texture));
  EXPECT_EQ(TakeLog().size(), 1u);
  figure.Show(nullptr);
  EXPECT_EQ(Look(), "000000 000000 000000 000000 000000");
}

}  // namespace
