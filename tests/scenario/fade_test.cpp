/*
 * Drives a Fade through covering and opening the screen, and reads its cutout range, mask, colour
 * and camera depth on the way. One Fade serves a whole test, so each call starts from what the one
 * before left.
 */
#include "scenario/stage/fade.h"
#include "engine/pictures/material.h"
#include "engine/scene/graphic.h"
#include "engine/scene/style.h"
#include "scenario/stage/fade_image.h"
#include "tests/support/widget_test.h"

using Zeph::Fade;

namespace {

class MaskFade : public WidgetTest {
 protected:
  void After(double seconds) { Run(seconds, 0.01); }

  Fade& fade = *Fade::Create(&root);
};

TEST_F(MaskFade, CoversAndOpensFromWhereverItStands) {
  std::string ended;
  After(0.1);
  EXPECT_FALSE(fade.fadeImage->IsEnabled());

  fade.FadeIn(1, "#102030", "back", "1", [&] { ended += "in "; });
  After(0.6);
  EXPECT_NEAR(fade.cutoutRange, 0.6, 0.03);
  EXPECT_TRUE(fade.fadeImage->IsEnabled());
  EXPECT_EQ(fade.fadeImage->maskTexture, fade.texture[1]);
  EXPECT_EQ(fade.fadeCamera->cameraDepth, -2);
  EXPECT_EQ(fade.fadeImage->GetMaterial()->Get<engine::Color>("_Color"), engine::Color::Bytes(16, 32, 48));

  fade.FadeOut(0.5f, "2", [&] { ended += "out "; });  // from 0.6: in 0.3 seconds
  After(0.15);
  EXPECT_NEAR(fade.cutoutRange, 0.3, 0.05);
  After(0.2);
  EXPECT_EQ(fade.cutoutRange, 0);
  EXPECT_FALSE(fade.fadeImage->IsEnabled());
  // The opening overtook the cover at 0.6, and the callback of the overtaken FadeIn is never
  // called.
  EXPECT_EQ(ended, "out ");

  // With no time the cover is complete and the callback has run before the call returns. Mask "2"
  // and depth -2 stay from the earlier calls, although "3" and "front" are given.
  fade.FadeIn(0, "white", "front", "3", [&] { ended += "at once"; });
  EXPECT_EQ(fade.cutoutRange, 1);
  EXPECT_EQ(fade.fadeCamera->cameraDepth, -2);
  EXPECT_EQ(fade.fadeImage->maskTexture, fade.texture[2]);
  EXPECT_EQ(ended, "out at once");
}

TEST_F(MaskFade, TakesTheFirstMaskForAnyOther) {
  ASSERT_EQ(fade.texture.size(), 4u);
  for (const char* type : {"7", "-1", "rain", ""}) {
    // Sets another mask first, so that finding texture[0] afterwards can't be a leftover. With
    // four textures, 7 and -1 lie outside 0 to 3.
    fade.FadeInRestore("#000000", "front", "2");
    fade.FadeInRestore("no colour", "aside", type);
    EXPECT_EQ(fade.fadeImage->maskTexture, fade.texture[0]) << type;
    EXPECT_EQ(fade.fadeImage->GetColor(), app.styles.ColorNamed("yami")) << "the game has one dark";
    EXPECT_EQ(fade.fadeCamera->cameraDepth, -1);
  }
}

}  // namespace
