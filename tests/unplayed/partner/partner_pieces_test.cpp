#include "data/tables/user.h"
#include "engine/scene/template.h"
#include "engine/widgets/image.h"
#include "tests/support/running_game.h"
#include "unplayed/partner/chara_get_movie_viewer.h"
#include "unplayed/partner/character_roller_product.h"
#include "unplayed/partner/deck_sprite.h"

using namespace Zeph;

namespace {

TEST_F(GameAtPage, APortraitWithOpenEyesKeepsThemSoForLonger) {
  auto made = app.templates.Make("devtools/RollerPortrait");
  const Ref usual(made->Get<Model::MemberBlink>());
  auto& portrait = made->Add<Partner::CharacterRollerProduct>();
  portrait.imgChara = usual->imgChara;
  portrait.imgCharaBlink = usual->imgCharaBlink;
  portrait.blinkSpriteDict = {{0, app.sprites.Find("moon")}, {1, app.sprites.Find("seal")}, {2, nullptr}};
  Page("A")->node->Adopt(std::move(made));
  portrait.Setup(std::make_shared<User_Member>(User_Member{.member_id = 10103000}));
  const auto eyes = [&] { return portrait.imgCharaBlink->GetSprite(); };
  Run(4);
  EXPECT_EQ(eyes(), app.sprites.Find("moon"));
  double closed = 0;
  for (double seconds = 4; seconds < 15 && closed == 0; seconds += 0.01) {
    Frames(1, 0.01);
    if (eyes() == app.sprites.Find("seal")) closed = seconds;
  }
  EXPECT_GE(closed, 5);
}

TEST(CharaGetMovieViewer, OnlyAnAwaitedTapCounts) {
  CharaGet::CharaGetMovieViewer viewer;
  viewer.OnScreenButton();
  EXPECT_FALSE(viewer.IsTap());
  viewer.EnableScreenTap();
  viewer.OnScreenButton();
  EXPECT_TRUE(viewer.IsTap());
}

TEST(DeckSprite, HasNoPicturesOfItsOwn) {
  const Model::DeckSprite pictures = Model::CacheDeckSprite(10103000, true);
  EXPECT_FALSE(pictures.d);
  EXPECT_FALSE(pictures.wholeBody);
}

}  // namespace
