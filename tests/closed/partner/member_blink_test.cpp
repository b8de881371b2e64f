/*
 * Checks where a portrait stands, how large and dark it is there, and when it blinks. Places are
 * compared with a table, while blinks are counted over simulated time.
 */
#include "closed/partner/member_blink.h"

#include "data/tables/user.h"
#include "engine/pictures/material.h"
#include "engine/scene/template.h"
#include "engine/widgets/image.h"
#include "game/game_manager.h"
#include "tests/support/running_game.h"

using namespace Zeph;

namespace {

class MemberBlinkTest : public RunningGame {
 protected:
  // Made with the fixture, after the running game; Make opens page A first because the portrait
  // hangs below its node.
  Model::MemberBlink& portrait = Make();

 private:
  Model::MemberBlink& Make() {
    Open("A");
    return *app.templates.Instantiate("devtools/RollerPortrait", Page("A")->node)->Get<Model::MemberBlink>();
  }
};

TEST_F(MemberBlinkTest, WhoStandsAtTheBackIsSmallerAndDarker) {
  const auto partner = std::make_shared<User_Member>(User_Member{.member_id = 10103000});
  // With a radius of 400 the circle is flattened: 200 up, 100 down. The scale loses 0.075 per 100
  // of height, from 0.775 at the bottom over 0.7 to 0.55 at the top.
  const struct {
    float angle, x, y, scale, dark;
  } places[] = {{90, 0, 200, 0.55f, 0.5f}, {270, 0, -100, 0.775f, 0}, {0, 400, 0, 0.7f, 0}};
  portrait.radius = 400;
  portrait.Setup(partner);
  for (const auto& [angle, x, y, scale, dark] : places) {
    portrait.node->SetPosition(portrait.CalcPos(angle));
    portrait.UpdateImage();
    EXPECT_NEAR(portrait.node->Position().x, x, 0.01) << angle;
    EXPECT_NEAR(portrait.node->Position().y, y, 0.01) << angle;
    EXPECT_NEAR(portrait.node->Scale().x, scale, 0.0001) << angle;
    EXPECT_NEAR(portrait.imgChara->GetMaterial()->Get<Color>("_Color").a, dark, 0.0001) << angle;
  }
}

TEST_F(MemberBlinkTest, BlinksWhenItHasLidsAndSomebodyIsThere) {
  const auto countBlinks = [this] {
    int blinks = 0;
    bool wasClosed = false;
    // Thirty seconds in frames of a sixtieth.
    for (int i = 0; i < 60 * 30; ++i) {
      Frames(1, 1.0 / 60);
      const bool isClosed = portrait.imgCharaBlink->node->IsActive();
      // Counts only the change from open to closed, so lids shut for several frames are one blink.
      blinks += isClosed && !wasClosed;
      wasClosed = isClosed;
    }
    return blinks;
  };
  EXPECT_EQ(countBlinks(), 0);
  portrait.blinkSpriteDict = {{1, app.sprites.Find("clear")}, {2, app.sprites.Find("clear")}};
  EXPECT_GT(countBlinks(), 1);
  portrait.Setup(nullptr);
  // Gives a blink already begun time to end before counting.
  Run(4);
  EXPECT_FALSE(portrait.imgChara->node->IsActive());
  EXPECT_EQ(countBlinks(), 0);
}

}  // namespace
