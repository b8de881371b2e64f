/*
 * Checks that pictures are found by short names, put on a widget and, on request, allowed to set
 * its size. The requests are answered later, so each test sends them first, lets time pass and
 * then looks. By then a widget may have gone or a picture may prove missing, and both cases must
 * leave everything else as it was.
 */
#include "ui/system/page_bg_loader.h"

#include "engine/pictures/texture.h"
#include "engine/scene/node.h"
#include "engine/widgets/image.h"
#include "tests/net/request_fixture.h"

using namespace Zeph;

namespace {

class PageBGLoaderTest : public RequestFixture {
 protected:
  PageBGLoaderTest() {
    for (const char* name : {"image/ui/background/sea.jpg", "image/ui/item/lamp.png"}) {
      package.Put(name, SmallPackage::FileType::IMAGE, SmallPackage::Png(), true);
    }
  }
  // Black and 300 by 300 are neither the colour nor the size that a loaded picture brings, so a
  // change of either can be seen.
  template <class Widget>
  Widget& Add() {
    Widget& widget = app.scenes.Active().Root().AddChild().Add<Widget>();
    widget.node->SetSize({300, 300});
    widget.SetColor(Black);
    return widget;
  }
};

TEST_F(PageBGLoaderTest, PicturesAreFoundByTheirShortNames) {
  RawImage &ground = Add<RawImage>(), &item = Add<RawImage>(), &stretched = Add<RawImage>();
  Image& icon = Add<Image>();
  PageBGLoader::BGRequest("sea", &ground, true);
  PageBGLoader::ImageRequest("item", "lamp.png", &item, true);
  PageBGLoader::ImageRequest("item", "lamp.png", &icon, true);
  // With false the widget keeps its 300 by 300; with true, as above, it takes the picture's 2 by
  // 1.
  PageBGLoader::BGRequest("sea", &stretched, false);
  Run(0.5);
  EXPECT_TRUE(ground.GetTexture() && item.GetTexture() && icon.GetSprite() && stretched.GetTexture());
  for (const Node* node : {&*ground.node, &*item.node, &*icon.node}) EXPECT_EQ(node->Size(), (Vec2{2, 1}));
  EXPECT_EQ(stretched.node->Size(), (Vec2{300, 300}));
  EXPECT_EQ(ground.GetColor(), White);
}

/// A page's ground stays black when its picture is missing, and nobody minds a page that has gone.
TEST_F(PageBGLoaderTest, AMissingPictureChangesNothingAndALateOneIsDropped) {
  RawImage &ground = Add<RawImage>(), &gone = Add<RawImage>();
  PageBGLoader::BGRequest("sea.jpg", &ground, true);  // the ending is added all the same
  PageBGLoader::BGRequest("sea", &gone, true);
  // The request is still under way here, so its answer finds no widget.
  gone.node->Destroy();
  int answers = 0;
  // A caller with a callback is answered even when the picture is missing: once, and with null.
  PageBGLoader::BGRequest("missing", [&](const std::shared_ptr<Texture>& none) { answers += !none; });
  Run(0.5);
  EXPECT_EQ(answers, 1);
  EXPECT_FALSE(ground.GetTexture());
  EXPECT_EQ(ground.GetColor(), Black);
  EXPECT_EQ(ground.node->Size(), (Vec2{300, 300}));
  // One entry for each of the two missing pictures; the dropped one adds none.
  EXPECT_EQ(TakeLog().size(), 2u);
}

}  // namespace
