#include "data/master_data_pack.h"
#include "devtools/marquee_text.h"
#include "devtools/persona_draw_canvas_controller.h"
#include "devtools/sd_char_canvas_controller.h"
#include "engine/scene/template.h"
#include "engine/widgets/button.h"
#include "engine/widgets/dropdown.h"
#include "engine/widgets/image.h"
#include "engine/widgets/label.h"
#include "game/game_manager.h"
#include "tests/support/running_game.h"

using namespace Zeph;

namespace {

class FigureViewers : public GameAtPage {
 protected:
  FigureViewerPage& Viewer() { return *static_cast<FigureViewerPage*>(Page(Loaded())); }
  std::string Chosen() { return Viewer().switchPose->node->GetFirstBelow<Label>()->Text(); }
  void Press(const Ref<Button>& button, double seconds = 0.5) {
    button->clicked.Emit();
    Run(seconds);
  }
};

/// Whoever were missing would be logged, and that fails a test.
TEST_F(FigureViewers, BringEveryFigureThatShips) {
  for (const char* page : {"PersonaDraw", "SdChar"}) {
    Come(page);
    EXPECT_EQ(Viewer().switchPose->Value(), 0);
    Press(Viewer().btnBack);
    EXPECT_EQ(Viewer().switchPose->Value(), 0) << "nobody stands before the first";
    Press(Viewer().btnBulkCheck);
    for (int seconds = 0; Viewer().IsGoingRound() && seconds < 60; ++seconds) Run(1);
    const int last = Viewer().switchPose->Value();
    EXPECT_GE(last, 8);
    Press(Viewer().btnNext);
    EXPECT_EQ(Viewer().switchPose->Value(), last) << "nor behind the last";
  }
}

TEST_F(FigureViewers, GoRoundTheFaces) {
  Come("PersonaDraw");
  Press(Viewer().btnNext);  // the first one has a single face
  std::string faces;
  for (int i = 0; i < 7; ++i) {
    faces += Viewer().txtFaceName->Text() + " ";
    Press(Viewer().btnFaceNextButton, 0.1);
  }
  EXPECT_EQ(faces, "Base angry down sad smile surprised Base ");
}

TEST_F(FigureViewers, AFigureOfTheOlderKindHasAnImageForEachFace) {
  Come("PersonaDraw");
  for (const char* name : {"smile", "Eyes", "angry"}) Part("selectPersona").AddChild(name).Add<Image>();
  Press(Viewer().btnNext);
  Press(Viewer().btnBack);  // the first one has no table of faces
  std::string told;
  for (int i = 0; i < 3; ++i) {
    told += Viewer().txtFaceName->Text() + ":";
    for (const Image* shown : Part("selectPersona").GetBelow<Image>()) told += " " + shown->node->name;
    told += "\n";
    Press(Viewer().btnFaceNextButton, 0.1);
  }
  EXPECT_EQ(told, "smile: smile Eyes\nangry: Eyes angry\nsmile: smile Eyes\n");
}

TEST_F(FigureViewers, AnAwakenedCardStandsThereWhenItHasAnotherName) {
  GameManager::Instance()->master->m_member = {
      {.member_id = 10010, .name = "N", .member_category = 1, .pose_name = "toki"},
      {.member_id = 10011, .name = "N", .member_category = 1, .pose_name = "toki"},
      {.member_id = 10021, .name = "M", .member_category = 1, .pose_name = "fuki"},
      {.member_id = 10030, .name = "L", .member_category = 2}};
  GameManager::Instance()->master->m_enemy = {{.asset_id = 7}};
  Come("SdChar");
  EXPECT_EQ(Chosen(), "10010(N)");
  EXPECT_EQ(Viewer().txtFaceName->Text(), "stay");
  Press(Viewer().btnNext);
  Press(Viewer().btnNext);
  EXPECT_EQ(Chosen(), "7");
  EXPECT_EQ(Viewer().txtFaceName->Text(), "") << "nobody has drawn an enemy";
}

TEST_F(GameAtPage, OnlyALongTextPassesBy) {
  Node& window = Page("A")->node->AddChild();
  auto& label = window.AddChild().Add<Label>();
  label.SetFontSize(30);
  auto& text = label.node->Add<MarqueeText>();
  text.SetText("123456789012");
  Run(1);
  EXPECT_EQ(label.node->Position().x, 0);
  text.SetText("1234567890123");
  EXPECT_EQ(text.MoveRange(), 30);
  Run(1);
  EXPECT_NEAR(label.node->Position().x, -15, 1);
  Run(1.5);
  EXPECT_NEAR(label.node->Position().x, -7.5, 1) << "and begins anew";
}

}  // namespace
