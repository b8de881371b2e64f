/*
 * Looks at a stage through a camera while the interface, which hangs directly on the root, is
 * drawn without it. The tests move, turn and zoom the camera and compare pixels and touches with
 * places worked out by hand. Others cover effects, groups that fade as one picture, and shaders.
 * As in the picture tests, random changes are compared with a fresh drawing, here with effects and
 * groups that pass through textures.
 */
#include "engine/scene/camera.h"

#include "engine/figure/layered_figure.h"
#include "engine/scene/input.h"
#include "engine/store/package.h"
#include "tests/engine/render/drawn_app.h"
#include "tests/support/shipped_package.h"

using namespace engine;

namespace {

/// A stage that a camera looks at, and the interface beside it.
class CameraTest : public DrawnApp {
 protected:
  CameraTest() : DrawnApp(ShippedPackage()) {
    camera.depth = -2;
    // The camera looks towards growing z, so from here the stage at 0 lies in front of it.
    camera.node->SetPosition({0, 0, -1000});
    stage.Add<Layer>().SetCamera(camera);
  }
  /// Its middle at x, y: the screen's middle is (0, 0).
  Image& Sheet(Node& parent, Vec3 place, Vec2 size, Color color) {
    Node& node = parent.AddChild();
    node.SetSize(size);
    node.SetPosition(place);
    auto& image = node.Add<Image>();
    image.SetColor(color);
    return image;
  }

  Camera& camera = root.AddChild("Main Camera").Add<Camera>();
  Node& stage = root.AddChild("stage");
};

TEST_F(CameraTest, ShowsWhatItSeesFromItsPlaceAndLeavesTheInterfaceAlone) {
  Sheet(stage, {100, 50, 0}, {20, 10}, red);
  Sheet(root, {0, 0, 0}, {4, 4}, blue);
  struct Case {
    Vec3 place;
    float turn, size;
    int x, y;  // where the sheet's middle is seen, from the top left
  };
  // A size of 5.68 shows the stage unscaled and half of it shows it doubled. In the third case the
  // sheet is 50 right of and 50 above the camera, so it is seen 100 away both ways, at 420, 468.
  // Turning the camera left by 90 turns what it sees to the right: 100, 50 becomes 50, -100.
  for (const auto& [place, turn, size, x, y] : {
           Case{{0, 0, -1000}, 0, 5.68f, 420, 518},
           Case{{100, 50, -1000}, 0, 5.68f, 320, 568},
           Case{{50, 0, -1000}, 0, 2.84f, 420, 468},
           Case{{0, 0, -1000}, 90, 5.68f, 370, 668},
       }) {
    camera.node->SetPosition(place);
    camera.node->SetRotation({0, 0, turn});
    camera.SetSize(size);
    Draw();
    // Two pixels off the middle, because in the second case the blue interface sheet covers the
    // middle itself.
    EXPECT_EQ(At(x + 2, y + 2), "ff0000") << turn << " " << size;
    EXPECT_EQ(At(x + 42, y + 42), Ground()) << turn << " " << size;
    EXPECT_EQ(At(320, 568), "0000ff");
  }
}

TEST_F(CameraTest, LeavesOutWhatStandsBehindIt) {
  auto& figure = Sheet(stage, {0, 0, 500}, {20, 20}, red);
  figure.catchesTouch = true;
  Draw();
  EXPECT_EQ(At(320, 568), "ff0000");
  figure.node->SetPosition({0, 0, -2000});
  Draw();
  EXPECT_EQ(At(320, 568), Ground());
  // What isn't seen can't be touched either.
  EXPECT_EQ(app.input.Hit({0, 0}), nullptr);
}

TEST_F(CameraTest, AFartherThingLiesBelowWhateverItsOrder) {
  Node &far = stage.AddChild(), &near = stage.AddChild();
  Sheet(near, {}, {20, 20}, red);
  Sheet(far, {}, {20, 20}, green);
  far.SetPosition({0, 0, 2200});
  // Order 2 would put it on top, but distance comes first.
  far.Add<Layer>().Set("", 2);
  near.SetPosition({0, 0, 500});
  Draw();
  EXPECT_EQ(At(320, 568), "ff0000");
  // Now both are 1500 from the camera, and only the order is left to decide.
  far.SetPosition({0, 0, 500});
  Draw();
  EXPECT_EQ(At(320, 568), "00ff00") << "as far away, the order counts";
}

TEST_F(CameraTest, TouchesFindWhatOneSees) {
  auto& letter = Sheet(stage, {200, 0, 0}, {20, 20}, red);
  letter.catchesTouch = true;
  camera.node->SetPosition({200, 100, -1000});
  camera.SetSize(2.84f);
  // The letter is 100 below the camera and the picture is doubled, so the finger finds it at -200.
  // Its place on the stage, 200, 0, must find nothing.
  EXPECT_EQ(app.input.Hit({0, -200}), &letter);
  EXPECT_EQ(app.input.Hit({200, 0}), nullptr);
}

TEST_F(CameraTest, ALayerInsideStaysWithItsCamera) {
  auto& sheet = Sheet(stage, {}, {20, 20}, red);
  // Has its own order but names no camera, so it takes the stage's: with the camera at 100 the
  // sheet is seen at 320 - 100 = 220. Without one it would lie in the middle.
  sheet.node->Add<Layer>().Set("", 7);
  Sheet(root, {}, {10, 10}, blue);
  camera.node->SetPosition({100, 0, -1000});
  Draw();
  EXPECT_EQ(At(220, 568), "ff0000");
  EXPECT_EQ(At(320, 568), "0000ff");
}

TEST_F(CameraTest, EffectsChangeItsWholePictureAndNothingElse) {
  Sheet(stage, {}, {2000, 2000}, Color::Bytes(200, 40, 40));
  // Nearer by 1, so it lies over the background. It covers rows 338 to 397, which leaves row 320
  // just outside, where only bloom's glow can reach.
  Sheet(stage, {0, 200, -1}, {60, 60}, White);
  Sheet(root, {0, -500, 0}, {20, 20}, red);
  Draw();
  const std::string plain = At(320, 568), corner = At(2, 2), beside = At(320, 320);
  struct Case {
    const char* what;
    CameraEffect& effect;
    float amount;
    std::function<bool()> isSeen;
  };
  const Case cases[] = {
      {"grayscale", camera.grayscale, 1, [&] { return At(320, 568) == "585858"; }},
      {"sepia", camera.sepia, 1, [&] { return At(320, 568) > "606060" && At(320, 568) < "757575"; }},
      {"aberration", camera.aberration, 1, [&] { return At(320, 568) == plain && At(2, 2) < corner; }},
      {"vortex", camera.vortex, 180, [&] { return At(320, 368) == plain && At(320, 668) == plain; }},
      {"bloom", camera.bloom, 3, [&] { return At(320, 320) > beside; }},
  };
  for (const auto& [what, effect, amount, isSeen] : cases) {
    effect.SetAmount(amount);
    effect.SetOn(true);
    Draw();
    EXPECT_TRUE(isSeen()) << what << " " << At(320, 568) << " " << At(2, 2);
    // The red sheet belongs to the interface, which no effect may touch.
    EXPECT_EQ(At(320, 1068), "ff0000") << what;
    effect.SetOn(false);
    // Switched off, an effect must leave no trace, or the next case would start from a changed
    // picture.
    Draw();
    EXPECT_EQ(At(320, 568), plain) << what;
  }
}

TEST_F(CameraTest, AnEffectThatJoinsOrLeavesAnotherLooksAsIfDrawnAnew) {
  Sheet(stage, {}, {2000, 2000}, Color::Bytes(90, 40, 40));
  Sheet(stage, {0, 200, -1}, {60, 60}, White);
  camera.sepia.SetOn(true);
  camera.bloom.SetAmount(2);
  Draw();
  for (const bool isThere : {true, false}) {
    camera.bloom.SetOn(isThere);
    Draw();
    // A new screen has no earlier picture to go on from, so it shows what is right when the old
    // one reuses something.
    Offscreen fresh(app, 640, 1136);
    fresh.Draw();
    EXPECT_TRUE(fresh.Read() == pixels) << isThere;
  }
}

/// Whatever passes through textures looks as if all were drawn anew.
TEST_F(CameraTest, AChangedPartLooksAsIfDrawnAnew) {
  std::vector<Image*> sheets;
  const auto pick = [&](int count) { return static_cast<int>(app.random() % static_cast<unsigned>(count)); };
  Node& window = root.AddChild();
  auto& group = window.Add<Group>();
  group.SetWhole(true);
  auto& inner = stage.AddChild().Add<Group>();
  inner.SetWhole(true);
  for (int i = 0; i < 12; ++i) {
    // Four sheets each lie on the stage, in a group on the stage, and in a group of the interface,
    // so changes pass through groups with and without a camera.
    Node& parent = i < 4 ? stage : i < 8 ? *inner.node : window;
    sheets.push_back(&Sheet(parent, {i * 40.f - 200, i * 70.f - 400, 0}, {150, 220}, red));
  }
  // The order counts: one change below sets amounts for the first three only.
  CameraEffect* effects[] = {&camera.vortex, &camera.aberration, &camera.bloom, &camera.grayscale, &camera.sepia};
  camera.bloom.SetAmount(2);
  const std::function<void()> changes[] = {
      [&] { sheets[pick(12)]->node->SetPosition({pick(600) - 300.5f, pick(1000) - 500.3f, 0}); },
      [&] { sheets[pick(12)]->SetColor({pick(9) / 8.f, pick(9) / 8.f, 0.5f, pick(5) / 4.f}); },
      [&] { group.SetAlpha(pick(5) / 4.f); },
      [&] { inner.SetAlpha(pick(5) / 4.f); },
      [&] { effects[pick(5)]->SetOn(pick(2)); },
      [&] { effects[pick(3)]->SetAmount(pick(4) * 0.7f); },
      [&] { camera.node->SetRotation({0, 0, pick(3) * 10.f}); },
      [&] { sheets[pick(12)]->node->SetSize(pick(8) ? Vec2{150, 220} : Vec2{2400, 3500}); },
  };
  // Changes pile up, so many mixtures of effects, alphas and sizes are met; ASSERT stops at the
  // first that differs.
  for (int step = 0; step < 120; ++step) {
    const int change = pick(std::size(changes));
    changes[change]();
    Draw();
    Offscreen fresh(app, 640, 1136);
    fresh.Draw();
    ASSERT_TRUE(fresh.Read() == pixels) << "step " << step << ", change " << change;
  }
}

TEST_F(CameraTest, AGroupFadesAsOnePicture) {
  Sheet(root, {}, {640, 1136}, blue);
  Node& figure = root.AddChild();
  auto& group = figure.Add<Group>();
  Sheet(figure, {}, {100, 100}, green);
  Sheet(figure, {0, 0, 0}, {50, 50}, red);
  group.SetAlpha(0.6f);
  Draw();
  // Faded one by one, the red sheet lets the green one below it show through, which adds green to
  // the pixel.
  EXPECT_NE(At(320, 568), "990066") << "its insides show";
  group.SetWhole(true);
  Draw();
  // As a whole, red first hides green and then fades: 0.6 of red is 99 and 0.4 of the blue ground
  // is 66. At 280 only the green sheet lies, mixed the same way.
  EXPECT_EQ(At(320, 568), "990066");
  EXPECT_EQ(At(280, 568), "009966");
  EXPECT_EQ(At(200, 568), "0000ff");
}

TEST_F(CameraTest, AllShadersThatShipCanBeUsed) {
  const auto files = app.package.List("shaders/");
  // Guards against an empty list, with which the loop would test nothing.
  ASSERT_GE(files.size(), 10u);
  for (const std::string& file : files) {
    // Cuts the 8 letters of "shaders/" in front and 5 at the end, which leaves the name a Material
    // takes. Since the names come from the package, a new shader is drawn here without being
    // listed.
    const std::string kind = file.substr(8, file.size() - 8 - 5);
    Sheet(root, {}, {20, 20}, red).SetMaterial(std::make_shared<Material>(kind));
    auto& picture = Sheet(root, {30, 0, 0}, {20, 20}, red);
    picture.SetSprite(WholeSprite(Texture::FromPixels(1, 1, Texture::Format::Color, {0, 0, 255, 255})));
    picture.SetMaterial(std::make_shared<Material>(kind));
    Draw();
  }
}

}  // namespace
