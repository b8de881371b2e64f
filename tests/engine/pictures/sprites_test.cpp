/*
 * Checks how sprites are found by name, when their textures are read and freed, and how far damage
 * spreads. SmallPackage writes a texture and a list of three sprites, and DrawnApp opens that
 * folder. The tests place images, draw and compare single pixels, and ask IsHeld whether a texture
 * has its pixels in memory.
 */
#include "engine/pictures/sprite.h"

#include <array>

#include "engine/store/package.h"
#include "engine/store/whole_file.h"
#include "tests/engine/render/drawn_app.h"
#include "tests/support/temporary_folder.h"

using namespace engine;

namespace {

/// A package with one small texture: a red half, and one of misty glass.
struct SmallPackage : TemporaryFolder {
  SmallPackage() {
    std::vector<uint8_t> pixels;
    for (int i = 0; i < 32; ++i) {
      // The mist is white at half strength, its colours already multiplied by alpha: over blue it
      // gives 8080ff, over black 808080.
      const std::array<uint8_t, 4> red{255, 0, 0, 255}, mist{128, 128, 128, 128};
      const auto& pixel = i % 8 < 4 ? red : mist;
      pixels.insert(pixels.end(), pixel.begin(), pixel.end());
    }
    WriteWhole(path / "textures/small.picture", StoredPicture::Write(8, 4, pixels));
    // A body is the rect without its bleed, divided by the scale: the lamp's is 4 / 2 = 2 each
    // way, the mist's 4 - 1 - 1 = 2 wide and 4 - 0 - 1 = 3 high.
    WriteWhole(path / "sprites.json", R"({
      "lamp": {"path": "Images/Kit", "texture": "textures/small.picture", "rect": [0, 0, 4, 4], "scale": 2,
               "body": [2, 2], "bleed": [0, 0, 0, 0], "slices": [0, 0, 0, 0]},
      "mist": {"path": "Images/Sky", "texture": "textures/small.picture", "rect": [4, 0, 4, 4], "scale": 1,
               "body": [2, 3], "bleed": [1, 0, 1, 1], "slices": [0, 0, 0, 0]},
      "veil": {"path": "Images/Sky", "texture": "textures/small.picture", "rect": [4, 0, 4, 4], "scale": 1,
               "body": [4, 4], "bleed": [0, 0, 0, 0], "slices": [1, 1, 1, 1]}})");
  }
};

// SmallPackage has to stay the first base: bases are built in this order, and DrawnApp needs the
// path and the files in it.
class SpritesTest : public SmallPackage, public DrawnApp {
 protected:
  SpritesTest() : DrawnApp(path) {}

  /// As long as a page fades in.
  void DrawLong() {
    for (int i = 0; i < 10; ++i) Draw();
  }
};

TEST_F(SpritesTest, ArePartsOfTexturesByName) {
  const SpriteRef lamp = app.sprites.Find("lamp"), mist = app.sprites.Find("mist");
  ASSERT_TRUE(lamp && mist);
  EXPECT_EQ(lamp->texture, mist->texture);
  EXPECT_EQ(lamp->body, (Vec2{2, 2}));
  EXPECT_EQ(app.sprites.Under("Images/Kit"), std::vector{lamp});

  EXPECT_EQ(app.sprites.Find("ghost"), nullptr);
  // Asked for again, a missing name gives null again but adds no second line to the log.
  EXPECT_EQ(app.sprites.Find("ghost"), nullptr);
  EXPECT_EQ(TakeLog().size(), 1u);
}

TEST_F(SpritesTest, LookTheSameWhereOneColourIsStretched) {
  Flat(root, 0, 0, 100, 100, blue);
  auto& veil = Rectangle(root, 10, 10, 50, 50).Add<Image>();
  veil.SetSprite(app.sprites.Find("veil"));
  veil.SetColor({1, 0.5f, 1, 0.7f});
  Draw();
  EXPECT_NE(At(10, 30), "0000ff");
  // The points lie in the left border, the stretched middle and the right border. As the veil is
  // translucent, a gap or an overlap between the slices would show as another colour.
  for (const int x : {11, 35, 58, 59}) EXPECT_EQ(At(x, 30), At(10, 30)) << x;
}

TEST_F(SpritesTest, AreReadWhenDrawnAndComeBackAfterTheyWereFreed) {
  Flat(root, 0, 0, 100, 100, blue);
  auto& lamp = Rectangle(root, 0, 0, 20, 20).Add<Image>();
  lamp.SetSprite(app.sprites.Find("lamp"));
  auto& mist = Rectangle(root, 50, 0, 20, 30).Add<Image>();
  mist.SetSprite(app.sprites.Find("mist"));
  for (int round = 0; round < 2; ++round) {
    Draw();
    EXPECT_EQ(At(10, 10), "ff0000");
    EXPECT_EQ(At(60, 10), "8080ff");
    // Both images have to go, as their sprites share one texture and either would keep it in use.
    lamp.node->SetActive(false);
    mist.node->SetActive(false);
    Texture::FreeUnused();
    DrawLong();
    EXPECT_FALSE(lamp.GetSprite()->texture->IsHeld());
    lamp.node->SetActive(true);
    mist.node->SetActive(true);
  }
}

TEST_F(SpritesTest, ReadAheadOutliveThePageThatEnds) {
  const SpriteRef lamp = app.sprites.Find("lamp");
  // Nothing here ever draws the lamp. Reading ahead alone carries the texture through one
  // FreeUnused; the second frees it.
  Texture::ReadAhead(lamp->texture);
  Texture::FreeUnused();
  DrawLong();
  EXPECT_TRUE(lamp->texture->IsHeld());
  Texture::FreeUnused();  // the next page never showed it
  DrawLong();
  EXPECT_FALSE(lamp->texture->IsHeld());
}

TEST_F(SpritesTest, AFetchedPictureStaysPackedWhileNobodySeesIt) {
  const auto texture = Texture::FromPacked("lamp", Package(path).Read("textures/small.picture").value());
  auto& lamp = Rectangle(root, 0, 0, 80, 40).Add<Image>();
  lamp.SetSprite(WholeSprite(texture));
  for (int round = 0; round < 2; ++round) {
    // Setting the sprite reads nothing yet, and in the second round PutAway has dropped the
    // pixels. Drawing unpacks them again from the bytes the texture has kept.
    EXPECT_FALSE(texture->IsHeld());
    lamp.node->SetActive(true);
    Draw();
    EXPECT_EQ(At(10, 10), "ff0000");
    EXPECT_FALSE(texture->PutAway()) << "it is seen";
    lamp.node->SetActive(false);
    // PutAway refuses while the picture is seen, so a frame without the lamp has to be drawn
    // first.
    Draw();
    EXPECT_TRUE(texture->PutAway());
  }
}

TEST_F(SpritesTest, OneDamagedInTheirListCostsNoOther) {
  std::string list = Package(path).Read("sprites.json").value();
  // One flipped bit makes "body" into "fody", so the lamp lacks an entry it needs and is left out.
  list[list.find("body")] ^= 4;  // the lamp's
  // This turns the 0 of the veil's rect into an 8: it now starts at row 8 of a texture 4 high.
  list[list.find("0, 4, 4]", list.find("veil"))] ^= 8;
  WriteWhole(path / "sprites.json", list);
  const Sprites damaged{Package(path)};
  EXPECT_FALSE(damaged.Has("lamp"));
  EXPECT_EQ(TakeLog().size(), 1u);
  auto& mist = Rectangle(root, 0, 0, 20, 30).Add<Image>();
  mist.SetSprite(damaged.Find("mist"));
  Rectangle(root, 50, 50, 50, 50).Add<Image>().SetSprite(damaged.Find("veil"));  // it lies below its texture
  Draw();
  EXPECT_EQ(At(10, 10), "808080");
}

TEST_F(SpritesTest, ADamagedTextureIsLoggedOnceAndDrawsNothing) {
  std::string bytes = Package(path).Read("textures/small.picture").value();
  bytes[bytes.size() / 2] ^= 4;
  // The app is already running, but the damage still counts, because the texture's file isn't read
  // before the first draw.
  WriteWhole(path / "textures/small.picture", bytes);
  Flat(root, 0, 0, 100, 100, blue);
  Rectangle(root, 0, 0, 20, 20).Add<Image>().SetSprite(app.sprites.Find("lamp"));
  for (int i = 0; i < 2; ++i) {
    // Without this the second round might not paint anew, and the single log line would prove
    // nothing about a repeated attempt.
    app.Redraw();
    Draw();
    EXPECT_EQ(At(10, 10), "0000ff");
  }
  EXPECT_EQ(TakeLog().size(), 1u);
}

}  // namespace
