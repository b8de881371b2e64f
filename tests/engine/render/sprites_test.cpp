/*
 * Builds a tiny package on disk and draws sprites cut from its one texture. The package must be
 * complete before the app is made, because the app is given its folder. The tests then look
 * sprites up by name, stretch one whose pixels are all alike, and free textures between two
 * drawings to see them return.
 */
#include "engine/render/sprite.h"

#include <SDL_image.h>

#include "engine/store/package.h"
#include "tests/engine/render/drawn_app.h"
#include "tests/support/temporary_folder.h"

using namespace engine;

namespace {

/// A package with one small texture, stored with a palette as drawings often are.
struct SmallPackage : TemporaryFolder {
  SmallPackage() {
    std::filesystem::create_directory(path / "textures");
    SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormat(0, 8, 4, 8, SDL_PIXELFORMAT_INDEX8);
    const SDL_Color colors[] = {{0, 0, 0, 0}, {255, 0, 0, 255}, {255, 255, 255, 128}};
    SDL_SetPaletteColors(surface->format->palette, colors, 0, 3);
    const SDL_Rect left{0, 0, 4, 4}, right{4, 0, 4, 4};
    // In a surface with a palette the fill value is an index: the left half is opaque red, the
    // right half white at alpha 128.
    SDL_FillRect(surface, &left, 1);
    SDL_FillRect(surface, &right, 2);
    IMG_SavePNG(surface, (path / "textures/small.png").c_str());
    SDL_FreeSurface(surface);
    WriteWhole(path / "sprites.json", R"({
      "lamp": {"path": "Images/Kit", "texture": "textures/small.png", "rect": [0, 0, 4, 4], "scale": 2,
               "body": [2, 2], "bleed": [0, 0, 0, 0], "slices": [0, 0, 0, 0]},
      "mist": {"path": "Images/Sky", "texture": "textures/small.png", "rect": [4, 0, 4, 4], "scale": 1,
               "body": [2, 3], "bleed": [1, 0, 1, 1], "slices": [0, 0, 0, 0]},
      "veil": {"path": "Images/Sky", "texture": "textures/small.png", "rect": [4, 0, 4, 4], "scale": 1,
               "body": [4, 4], "bleed": [0, 0, 0, 0], "slices": [1, 1, 1, 1]}})");
  }
};

// The order of the bases matters: the folder and its files are there before DrawnApp opens them
// and are removed only after the app is gone.
class SpritesTest : public SmallPackage, public DrawnApp {
 protected:
  SpritesTest() : DrawnApp({.package = path, .home = {}}) {}
};

TEST_F(SpritesTest, ArePartsOfTexturesByName) {
  const SpriteRef lamp = app.sprites.Find("lamp"), mist = app.sprites.Find("mist");
  ASSERT_TRUE(lamp && mist);
  EXPECT_EQ(lamp->texture, mist->texture);
  EXPECT_EQ(lamp->body, (Vec2{2, 2}));
  // Both sprites use the same texture, so this list shows that the sprite's own path is what
  // counts.
  EXPECT_EQ(app.sprites.Under("Images/Kit"), std::vector{lamp});

  EXPECT_EQ(app.sprites.Find("ghost"), nullptr);
  // A second search for the same missing name must not log again.
  EXPECT_EQ(app.sprites.Find("ghost"), nullptr);
  EXPECT_EQ(TakeLog().size(), 1u);
}

TEST_F(SpritesTest, LookTheSameWhereOneColourIsStretched) {
  Flat(root, 0, 0, 100, 100, blue);
  auto& veil = Rectangle(root, 10, 10, 50, 50).Add<Image>();
  veil.SetSprite(app.sprites.Find("veil"));
  veil.SetColor({1, 0.5f, 1, 0.7f});
  Draw();
  // Makes sure that the veil is drawn at all; otherwise the loop would just compare blue with
  // blue.
  EXPECT_NE(At(10, 30), "0000ff");
  // Slices of 1 put borders at 11 and 59, so these pixels lie on both sides of them. In the
  // texture the veil touches the red lamp: reading across that edge would tint the first column
  // and make it differ.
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
    // White at 128 of 255 over blue gives about half, hex 80, in red and green.
    EXPECT_EQ(At(60, 10), "8080ff");
    lamp.node->SetActive(false);
    mist.node->SetActive(false);
    // Drawn once with both hidden, so that nothing on the screen needs the texture when unused
    // ones are freed. The second round finds the right colours only if it is read again.
    Draw();
    Texture::FreeUnused();
    lamp.node->SetActive(true);
    mist.node->SetActive(true);
  }
}

}  // namespace
