/*
 * Draws small scenes and compares single pixels, mostly right at an edge, with colours worked out
 * by hand. The first tests cover sprites, bars, windows and alphas; the later ones give materials
 * to images and change their values between drawings. Two kinds of failure, a lost texture and an
 * unknown material, have to be logged once however often they are drawn. One test makes random
 * changes and compares the screen, which goes on from its last picture, with a second one drawn
 * anew.
 */
#include <array>
#include <functional>

#include "engine/app.h"
#include "engine/pictures/material.h"
#include "engine/window/picture.h"
#include "tests/engine/render/drawn_app.h"
#include "tests/support/shipped_package.h"

using namespace engine;

namespace {

class PictureTest : public DrawnApp {
 protected:
  PictureTest() : DrawnApp(ShippedPackage()) {}

  /// 10 x 10 pixels in nine colours; edges of 3 left, 2 at the top, 4 right and 3 below.
  static std::shared_ptr<Texture> Patches() {
    std::vector<uint8_t> bytes;
    for (int y = 0; y < 10; ++y) {
      for (int x = 0; x < 10; ++x) {
        const int column = x < 3 ? 0 : x < 6 ? 1 : 2, row = y < 2 ? 0 : y < 7 ? 1 : 2;
        // Red tells the column and green the row, in steps of 0x40, so a pixel's colour says which
        // of the nine patches it came from: the middle one is 808000.
        for (const int part : {0x40 + column * 0x40, 0x40 + row * 0x40, 0, 0xff})
          bytes.push_back(static_cast<uint8_t>(part));
      }
    }
    return Texture::FromPixels(10, 10, Texture::Format::Color, bytes);
  }
  static std::shared_ptr<Sprite> Framed() {
    // Copies the sprite, so that its measures can be changed below.
    auto sprite = std::make_shared<Sprite>(*WholeSprite(Patches()));
    sprite->bleed = {1, 1, 2, 2};
    // The body is what fills the node's rectangle: 10 pixels less the bleed of 1 and 2 make 7 each
    // way. The bleed is drawn outside of it.
    sprite->body = {7, 7};
    sprite->slices = {3, 2, 4, 3};
    return sprite;
  }
};

TEST_F(PictureTest, NineSlicesLieOnTheirPixelsWithTheBleedOutside) {
  Rectangle(root, 100, 200, 50, 40).Add<Image>().SetSprite(Framed());
  Draw();
  // Columns begin at 99, 102 and 148 and end at 152; rows at 199, 201, 239 and 242.
  const int xs[] = {98, 99, 101, 102, 147, 148, 151, 152}, ys[] = {198, 199, 200, 201, 238, 239, 241, 242};
  // Pairs of pixels stand on both sides of each border, such as 101 and 102. One list serves
  // columns and rows, since both cross their borders at the same indices; nullptr is outside the
  // sprite.
  const char* shades[] = {nullptr, "40", "40", "80", "80", "c0", "c0", nullptr};
  for (int row = 0; row < 8; ++row) {
    for (int column = 0; column < 8; ++column) {
      const bool isOutside = !shades[row] || !shades[column];
      const std::string expected = isOutside ? Ground() : std::string(shades[column]) + shades[row] + "00";
      EXPECT_EQ(At(xs[column], ys[row]), expected) << xs[column] << " " << ys[row];
    }
  }
}

TEST_F(PictureTest, ASpriteWithoutSlicesIsScaledWithItsBleed) {
  auto sprite = Framed();
  sprite->slices = {};
  // A body of 7 on 70 units scales by ten, and so does the bleed: the picture runs from 100 - 10 =
  // 90 to 170 + 20 = 190.
  Rectangle(root, 100, 200, 70, 70).Add<Image>().SetSprite(sprite);
  Draw();
  EXPECT_EQ(At(89, 225), Ground());
  EXPECT_EQ(At(91, 225), "408000");
  EXPECT_EQ(At(188, 225), "c08000");
  EXPECT_EQ(At(191, 225), Ground());
}

TEST_F(PictureTest, ACoveringPictureIsCutWhereTheRectangleHasAnotherShape) {
  auto& tall = Rectangle(root, 100, 200, 40, 100).Add<Image>();
  auto& wide = Rectangle(root, 300, 200, 100, 40).Add<Image>();
  for (Image* image : {&tall, &wide}) {
    image->SetSprite(WholeSprite(Patches()));
    image->SetCovering(true);
  }
  Draw();
  // Of ten pixels across, or down, the fourth to the seventh are left.
  EXPECT_EQ(At(105, 201), "804000");
  EXPECT_EQ(At(138, 298), "c0c000");
  EXPECT_EQ(At(301, 201), "408000");
  EXPECT_EQ(At(398, 234), "c08000");
}

TEST_F(PictureTest, TheGamesOwnBlackLiesBelowEverythingAndBesideTheView) {
  // The view keeps 640 of the 852 pixels, which leaves 106 on each side. At still counts in rows
  // of 640, so only the top row is asked for here.
  Offscreen tablet(app, 852, 1136);
  tablet.Draw();
  pixels = tablet.Read();
  EXPECT_EQ(At(0, 0), Ground()) << "beside it";
  EXPECT_EQ(At(426, 0), Ground()) << "where nothing has come yet";
  EXPECT_NE(Ground(), "000000") << "the style sheet has one dark";
}

TEST_F(PictureTest, ABarIsFilledFromTheLeftAndKeepsItsEnds) {
  auto sprite = Framed();
  sprite->bleed = {};
  sprite->body = {10, 10};
  auto& bar = Rectangle(root, 100, 200, 100, 10).Add<Image>();
  bar.SetSprite(sprite);
  struct Case {
    float amount;
    int end;
    const char* last;
  };
  // The end moves with the amount while the right edge's shade stays at it: half of 100 pixels
  // ends at 150, still in c0. At two pixels there is room for the left edge's shade alone, and at
  // zero even pixel 99 and 100 are ground.
  for (const auto& [amount, end, last] :
       {Case{1, 200, "c08000"}, Case{0.5f, 150, "c08000"}, Case{0.04f, 104, "c08000"}, Case{0.02f, 102, "408000"},
        Case{0, 100, nullptr}}) {
    bar.SetFillAmount(amount);
    Draw();
    EXPECT_EQ(At(end - 1, 204), last ? last : Ground()) << amount;
    EXPECT_EQ(At(end, 204), Ground()) << amount;
  }
}

TEST_F(PictureTest, UntilItsPictureComesAnImageIsFlatUnlessItStaysClear) {
  auto& image = Flat(root, 0, 0, 10, 10, red);
  Draw();
  EXPECT_EQ(At(5, 5), "ff0000");
  image.SetStaysClear(true);
  Draw();
  EXPECT_EQ(At(5, 5), Ground());
}

TEST_F(PictureTest, AWindowCutsWhatIsBelowItAlsoWhenThatIsTurned) {
  Node& window = Rectangle(root, 100, 100, 50, 50);
  window.Add<Window>();
  Flat(window, -20, -20, 200, 45, red);
  // Turned by five degrees, the sheet's own edges no longer run along the window's, yet the cut
  // must stay upright at 150 both ways.
  Flat(window, 10, 30, 100, 100, green).node->SetRotation({0, 0, 5});
  Draw();
  EXPECT_EQ(At(99, 110), Ground());
  EXPECT_EQ(At(100, 100), "ff0000");
  EXPECT_EQ(At(149, 110), "ff0000");
  EXPECT_EQ(At(150, 110), Ground());
  EXPECT_EQ(At(149, 149), "00ff00");
  EXPECT_EQ(At(150, 149), Ground());
  EXPECT_EQ(At(149, 150), Ground());
}

TEST_F(PictureTest, AlphasMultiplyOnce) {
  Flat(root, 0, 0, 100, 100, blue);
  Node& page = Rectangle(root, 0, 0, 100, 100);
  page.Add<Group>().SetAlpha(0.5f);
  auto& sheet = Flat(page, 0, 0, 50, 50, red.WithAlpha(0.8f));
  sheet.SetCrossFade(0.5f);
  Draw();
  // 0.5 of the group, 0.8 of the colour and 0.5 of the cross-fade make 0.2: red is 51, or 33 in
  // hex, and blue keeps 204, or cc. An alpha counted twice would leave less red.
  EXPECT_EQ(At(10, 10), "3300cc");
}

TEST_F(PictureTest, WhatIsDrawnOverTheLastPictureLooksAsIfDrawnAnew) {
  std::vector<Node*> sheets;
  const auto pick = [&](int count) { return static_cast<int>(app.random() % static_cast<unsigned>(count)); };
  // One texture shared by whichever sheets get it, so a single Update can change several places of
  // the screen at once.
  const auto movie = Texture::FromPixels(1, 1, Texture::Format::Color, {9, 9, 9, 255});
  const std::function<void(Node&)> changes[] = {
      [&](Node& node) { node.SetAnchoredPosition({pick(600) + 0.5f, -pick(1100) - 0.3f}); },
      [&](Node& node) { node.SetRotation({0, 0, pick(2) * 33.f}); },
      [&](Node& node) { node.SetActive(!node.IsSelfActive()); },
      [&](Node& node) { node.SetSiblingIndex(pick(12)); },
      [&](Node& node) { node.Get<Image>()->SetColor({pick(9) / 8.f, pick(9) / 8.f, 0.5f, pick(5) / 4.f}); },
      [&](Node& node) { node.Get<Image>()->SetSprite(pick(2) ? WholeSprite(movie) : Framed()); },
      [&](Node&) {
        movie->Update(0, 0, 1, 1, std::array<uint8_t, 4>{static_cast<uint8_t>(pick(200)), 50, 0, 255}.data());
      },
      [&](Node& node) { node.SetSize(pick(8) ? Vec2{70, 50} : Vec2{1400, 2500}); },
  };
  Offscreen anew(app, 640, 1136);
  for (int i = 0; i < 12; ++i) sheets.push_back(Flat(root, 50.f * i, 90.f * i, 70, 50, White).node);
  for (int step = 0; step < 60; ++step) {
    const int change = pick(std::size(changes));
    changes[change](*sheets[pick(12)]);
    // The screen is drawn after each single change, so a difference points to the change named in
    // the message; ASSERT stops there, before later steps blur it.
    Draw();
    anew.Draw(true);
    ASSERT_TRUE(anew.Read() == pixels) << "step " << step << ", change " << change;
  }
}

TEST_F(PictureTest, AnAbsentPictureIsLoggedOnceAndDrawsNothing) {
  Flat(root, 0, 0, 10, 10, red);
  Rectangle(root, 0, 0, 10, 10).Add<RawImage>().SetTexture(Texture::FromFile("textures/lost.png", 4, 4));
  Draw();
  // Gives the second Draw something new to show while the lost texture is still in the scene; the
  // log must not grow by it.
  Flat(root, 20, 0, 10, 10, red);
  Draw();
  EXPECT_EQ(At(5, 5), "ff0000");
  EXPECT_EQ(TakeLog().size(), 1u);
}

// ---------------------------------------------------------------- ways of drawing

/// Left half black, right half white.
std::shared_ptr<Texture> HalfMask() {
  return Texture::FromPixels(2, 1, Texture::Format::Color, {0, 0, 0, 255, 255, 255, 255, 255});
}

TEST_F(PictureTest, AMaskCoversNothingAtOneEndAndAllAtTheOther) {
  Flat(root, 0, 0, 640, 1136, blue);
  // Green must not be seen at all: the mask paints with the material's _Color, not with the
  // image's own.
  auto& cover = Flat(root, 0, 0, 640, 1136, green);
  const auto material = std::make_shared<Material>("mask");
  material->Set("_MaskTex", HalfMask());
  material->Set("_Color", red);
  cover.SetMaterial(material);
  struct Case {
    float range;
    const char *left, *right;
  };
  // A higher _Range covers less. At 0.5 the white half of the mask is covered and the black half
  // isn't; both pixels lie in the outermost corners, where a cover that falls short would show
  // first.
  for (const auto& [range, left, right] :
       {Case{1, "0000ff", "0000ff"}, Case{0.5f, "0000ff", "ff0000"}, Case{0, "ff0000", "ff0000"}}) {
    material->Set("_Range", range);
    Draw();
    EXPECT_EQ(At(0, 1135), left) << range;
    EXPECT_EQ(At(639, 0), right) << range;
  }
}

TEST_F(PictureTest, AHoleIsWhereItWasAskedForAndNowhereElse) {
  Flat(root, 0, 0, 640, 1136, blue);
  auto& dimming = Flat(root, 0, 0, 640, 1136, Black);
  const auto material = std::make_shared<Material>("hole");
  dimming.SetMaterial(material);
  const auto open = [this](int x, int y) { return At(x, y) == "0000ff"; };

  Draw();
  // Without any values set the hole is closed, at the corners as well as in the middle.
  for (const auto& [x, y] : {std::pair{0, 0}, {320, 568}, {639, 1135}, {0, 1135}}) EXPECT_FALSE(open(x, y));

  // 64..128 from the left, 0..568 from below, with bitten corners.
  material->Set("_UseSquare", 1);
  // These are parts of the sheet counted from the bottom left, while open counts from the top: 0.1
  // * 640 = 64 and 0.2 * 640 = 128 across, and up to half the height, which is rows 568 to 1135.
  material->Set("_BottomLeftUV", Vec4{0.1f, 0, 0, 0});
  material->Set("_TopRightUV", Vec4{0.2f, 0.5f, 0, 0});
  Draw();
  EXPECT_TRUE(open(64, 700) && open(127, 700) && open(96, 568) && open(96, 1135));
  EXPECT_FALSE(open(63, 700) || open(128, 700) || open(96, 567) || open(64, 568) || open(127, 1135));

  // 200 wide and 20 high, stood up by a quarter turn.
  material->Set("_UseSquare", 0);
  material->Set("_CenterUVx", 0.5f);
  material->Set("_CenterUVy", 0.5f);
  material->Set("_HorizonRadius", 100.f / 640);
  material->Set("_VerticalRadius", 10.f / 1136);
  // The quarter turn swaps the radii to 10 across and 100 down. So 93 above the middle is open and
  // 103 isn't; 8 to the left is open and 15 isn't. The place 100, 700 was inside the square, which
  // has to be gone.
  material->Set("_Degree", 90.f);
  Draw();
  EXPECT_TRUE(open(320, 568) && open(320, 475) && open(312, 568));
  EXPECT_FALSE(open(320, 465) || open(305, 568) || open(100, 700));
}

TEST_F(PictureTest, AnOverlayTintsAndKeepsTheOutline) {
  auto& figure = Rectangle(root, 0, 0, 4, 4).Add<Image>();
  figure.SetSprite(WholeSprite(Texture::FromPixels(2, 1, Texture::Format::Color, {0, 0, 255, 255, 0, 0, 0, 0})));
  const auto material = std::make_shared<Material>("overlay");
  material->Set("_Color", red.WithAlpha(0.6f));
  figure.SetMaterial(material);
  Draw();
  // Red takes 0.6 * 255 = 153, hex 99, and the picture's blue keeps 0.4 * 255 = 102, hex 66. The
  // clear half takes no tint.
  EXPECT_EQ(At(0, 0), "990066");
  EXPECT_EQ(At(3, 0), Ground());
}

TEST_F(PictureTest, HueTurnsColoursAndKeepsGreys) {
  const auto material = std::make_shared<Material>("hue");
  Flat(root, 0, 0, 4, 4, red).SetMaterial(material);
  Flat(root, 10, 0, 4, 4, Color::Bytes(90, 90, 90)).SetMaterial(material);
  material->Set("_Hue", 120.f);
  Draw();
  EXPECT_EQ(At(1, 1), "00ff00");
  EXPECT_EQ(At(11, 1), "5a5a5a");
}

TEST_F(PictureTest, EveryWayOfDrawingTakesPicturesAndFlatColour) {
  for (const char* kind : {"mask", "hole", "overlay", "hue", "blur"}) {
    // Sheets of the earlier kinds stay in the scene; the new pair is added last at the same places
    // and so lies over them.
    const auto material = std::make_shared<Material>(kind);
    Flat(root, 0, 0, 4, 4, blue).SetMaterial(material);
    auto& picture = Rectangle(root, 10, 0, 8, 8).Add<RawImage>();
    picture.SetTexture(Texture::FromPixels(1, 1, Texture::Format::Color, {0, 0, 255, 255}));
    picture.SetMaterial(material);
    Draw();
    const std::string seen =
        kind == std::string("mask") ? "ffffff" : "0000ff";  // a mask's cover has its own colour
    EXPECT_EQ(At(1, 1), "0000ff") << kind;
    EXPECT_EQ(At(13, 3), "0000ff") << kind;
  }
}

TEST_F(PictureTest, AnUnknownWayOfDrawingIsLoggedOnceAndDrawsPlainly) {
  Flat(root, 0, 0, 4, 4, red).SetMaterial(std::make_shared<Material>("glitter"));
  Draw();
  // An empty child changes the scene between the two drawings without adding anything to see.
  root.AddChild();
  Draw();
  EXPECT_EQ(At(1, 1), "ff0000");
  EXPECT_EQ(TakeLog().size(), 1u);
}

TEST_F(PictureTest, ACopyHasAllThatTheScreenShowsAndLeavesItAlone) {
  Flat(root, 100, 200, 50, 40, red);
  Draw();
  // Equal PNG bytes mean equal pixels, since both sides are encoded alike.
  EXPECT_EQ(TakePicture(app), EncodePng(pixels, 640, 1136));
  Flat(root, 200, 200, 50, 40, green);
  Draw();
  // Red comes from before the copy and green from after it: taking the copy must neither wipe the
  // screen's picture nor keep new things from appearing.
  EXPECT_EQ(At(110, 210) + At(210, 210) + At(300, 210), "ff000000ff00" + Ground());
}

}  // namespace
