/*
 * Checks how a partner's layered figure is chosen, placed and swapped. Show only starts a routine,
 * so a new pose needs Run before it can be seen, while a new face on the same pose is there at
 * once. Look packs position, scale and face into one string, and most tests compare that; where
 * the drawing itself matters they compare the figure's parts. Placement data is also tried alone,
 * through SetOffset on the bare node.
 */
#include "ui/partners/member_figure.h"

#include "data/tables/messages.h"
#include "data/tables/partners.h"
#include "engine/figure/layered_figure.h"
#include "engine/scene/node.h"
#include "tests/support/running_game.h"

using namespace Zeph;

namespace {

class MemberFigureTest : public GameAtPage {
 protected:
  // The ip is a parameter because the pose alone doesn't decide who comes: "fuki" with ip 99 ends
  // as nobody.
  void Show(const char* pose, const char* face, int ip = 1) {
    const auto card = std::make_shared<m_Member>(m_Member{.ip_id = ip, .pose_name = pose});
    app.routines.Start(partner, partner.Show(card, face));
  }
  std::string Look() {
    const auto* figure = partner.node->GetFirstBelow<LayeredFigure>();
    const Vec3 at = figure->node->Position();
    char text[99];
    std::snprintf(text, sizeof text, "%.1f %.1f x%.3f ", at.x, at.y, figure->node->Scale().x);
    return partner.IsSomebody() ? text + figure->Face() : "nobody";
  }

  // Initialised after the base class, so page A has to be open by the time GameAtPage is built.
  Model::MemberFigure& partner = Page("A")->node->AddChild("partner").Add<Model::MemberFigure>();
};

TEST_F(MemberFigureTest, StandsWhereHisPlacementSays) {
  Show("shirube", "smile");
  Run(1);
  EXPECT_EQ(Look(), "35.4 241.8 x0.745 smile");
  Show("shirube", "sad");
  // No Run in between: the pose is the same, so just the face changes and nothing has to load.
  EXPECT_EQ(Look(), "35.4 241.8 x0.745 sad") << "it is him already";
  partner.placement = "detail";
  Show("toki", "Base");
  // Asked for while the first toki is still on his way. The old figure stays untouched until then,
  // and the one who comes wears the later face, "angry" and not "Base".
  Show("toki", "angry");
  EXPECT_EQ(Look(), "35.4 241.8 x0.745 sad") << "he stays until the next one comes";
  Run(1);
  EXPECT_EQ(Look(), "9.1 459.8 x0.574 angry");
}

TEST_F(MemberFigureTest, ALineMayWantHimInAnotherPose) {
  const auto card = std::make_shared<m_Member>(m_Member{.ip_id = 1, .pose_name = "shirube"});
  // Shows the card with a line's pose and hands back the parts, so that two drawings can be
  // compared by their body.
  const auto drawing = [&](const char* pose) {
    const AssetMessageBase line{.pose_name = pose, .expression = "smile"};
    app.routines.Start(partner, partner.Show(card, line));
    Run(1);
    EXPECT_TRUE(Look().ends_with("smile"));
    return partner.node->GetFirstBelow<LayeredFigure>()->Parts();
  };
  // An empty pose in the line means the card's own pose, which the last check confirms by naming
  // "shirube" outright.
  const auto own = drawing("");
  EXPECT_NE(drawing("shirube-winter")->body, own->body);
  EXPECT_EQ(drawing("shirube")->body, own->body);
}

TEST_F(MemberFigureTest, KeepsHisSizeWhenHisPlaceNamesNone) {
  Node& figure = *partner.node;
  // The rows build on each other, as all of them change the same node. Offsets count in hundreds,
  // so "0.5" becomes 50; a missing or unreadable one becomes 0. A scale of "0" or none leaves what
  // the row before has set, hence 0.8 three times until "1" replaces it.
  const struct {
    const char* place;
    Vec2 position;
    float scale;
  } cases[] = {
      {R"({"offsetX": "0.5", "offsetY": "1", "scale": "0.8"})", {50, 100}, 0.8f},
      {R"({"offsetX": "0.3", "scale": "0"})", {30, 0}, 0.8f},
      {R"({"offsetX": "here", "offsetY": "2"})", {0, 200}, 0.8f},
      {R"({"scale": "1"})", {}, 1},
  };
  for (const auto& [place, position, scale] : cases) {
    Model::SetOffset(figure, std::string(R"({"home": )") + place + "}", "home");
    EXPECT_FLOAT_EQ(figure.Position().x, position.x) << place;
    EXPECT_FLOAT_EQ(figure.Position().y, position.y) << place;
    EXPECT_FLOAT_EQ(figure.Scale().x, scale) << place;
  }
}

TEST_F(MemberFigureTest, StandsAtHisPlaceBeforeAnybodySeesHim) {
  // Loading and placing must not depend on the node being active, or he would jump to his place
  // after he appears.
  partner.node->SetActive(false);
  Show("shirube", "smile");
  Run(1);
  partner.node->SetActive(true);
  EXPECT_EQ(Look(), "35.4 241.8 x0.745 smile");
}

TEST_F(MemberFigureTest, WhoWasAskedForLastComesAndWhoIsMissingIsNobody) {
  Show("toki-winter", "Base");
  Show("fuki", "smile");
  Run(1);
  // Remembers fuki's parts from the first round. In the second toki is asked for just before him,
  // and if toki's load came in late and won, the parts would differ.
  const auto fuki = partner.node->GetFirstBelow<LayeredFigure>()->Parts();
  Show("toki", "Base");
  Show("fuki", "sad");
  Run(1);
  EXPECT_EQ(partner.node->GetFirstBelow<LayeredFigure>()->Parts(), fuki);
  Show("fuki", "Base", 99);
  Run(1);
  EXPECT_EQ(Look(), "nobody");
  Show("ghost", "Base");
  Run(1);
  EXPECT_EQ(Look(), "nobody");
  // Somebody who can't be shown is not passed over in silence: at least one line is in the log by
  // now.
  EXPECT_FALSE(TakeLog().empty());
}

}  // namespace
