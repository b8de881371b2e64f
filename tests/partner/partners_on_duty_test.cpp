#include <set>

#include "core/sound/app_audio_manager.h"
#include "core/sound/app_sound_cue_player.h"
#include "data/master_data_pack.h"
#include "data/tables/messages.h"
#include "data/user_data_pack.h"
#include "engine/scene/animator.h"
#include "engine/scene/node.h"
#include "engine/widgets/button.h"
#include "engine/widgets/image.h"
#include "engine/widgets/label.h"
#include "game/app_mgrs.h"
#include "game/game_manager.h"
#include "partner/char_detail_canvas_controller.h"
#include "partner/partner_canvas_controller.h"
#include "tests/support/running_game.h"
#include "ui/dialogs/base_dialog_content.h"
#include "ui/lists/row_picture.h"
#include "ui/partners/partner_balloons.h"
#include "ui/partners/partner_sd_group.h"
#include "ui/partners/small_figure.h"

using namespace Zeph;
using namespace Zeph::Partner;

namespace {

class PartnersOnDuty : public GameAtPage {
 protected:
  static UserDataPack& User() { return *GameManager::Instance()->user; }
  /// The player has two partners, 1 and 2, and a card 3 of which the game knows nothing.
  static void PutOnDuty(std::array<uint64_t, 5> places) {
    User().user_member = {{.user_member_id = 1, .member_id = 10103000},
                          {.user_member_id = 2, .member_id = 10105010},
                          {.user_member_id = 3, .member_id = 99999990}};
    User_Member_Deck deck;
    deck.deck_name = "今夜の当番";
    deck.user_member_id_pos = places;
    deck.main_deck_flg = 1;
    User().user_member_deck = {deck};
  }
  void Come() {
    Page(Loaded())->StartNextScene("Partner");
    Run(1.5);
    ASSERT_EQ(Loaded(), "Partner");
    ASSERT_FALSE(Page("Partner")->IsFade()) << "it stayed dark";
  }
  Node& Part(const char* name) { return *Page("Partner")->node->FindBelow(name); }
  PartnerScreen& Strips() { return *Part("partnerScreen").Get<PartnerScreen>(); }
  void Press(int place, double seconds) {
    const Vec2 at = Strips().strips.at(static_cast<size_t>(place))->node->WorldBounds().Middle();
    app.input.PointerDown(0, at);
    Run(seconds);
    app.input.PointerUp(0, at);
    Frames(1);
  }
  /// "x" is there, from near and in small.
  std::string Seen() {
    std::string seen;
    for (size_t i = 0; i < Strips().strips.size(); ++i) {
      const bool isNear = Strips().strips[i]->imgChara->node->Get<Image>()->GetSprite() != nullptr;
      const bool isSmall = Part("partnerSDGroup").Get<PartnerSDGroup>()->btnSDs.at(i)->node->IsActive();
      seen += isNear && isSmall ? 'x' : isNear || isSmall ? '?' : '-';
    }
    return seen;
  }
  std::string Doing(int place) {
    const auto& button = Part("partnerSDGroup").Get<PartnerSDGroup>()->btnSDs.at(static_cast<size_t>(place));
    return button->node->GetFirstBelow<SmallFigure>()->Clips()->Current();
  }
};

TEST_F(PartnersOnDuty, ThePageComesWhoeverIsMissing) {
  PutOnDuty({0, 2, 9, 0, 1});  // nobody has the card 9
  Come();
  EXPECT_EQ(Seen(), "-x--x");
  Page("Partner")->StartNextScene("A");
  Run(1);

  PutOnDuty({3, 2, 0, 0, 0});
  Come();
  EXPECT_EQ(Seen(), "-x---");
  EXPECT_FALSE(TakeLog().empty());
  Page("Partner")->StartNextScene("A");
  Run(1);

  PutOnDuty({});
  Come();
  EXPECT_EQ(Seen(), "-----");
  EXPECT_TRUE(Part("deckName").IsActive());
  Page("Partner")->StartNextScene("A");
  Run(1);

  User().user_member_deck = {};
  Come();
  EXPECT_EQ(Seen(), "-----");
  EXPECT_FALSE(Part("deckName").IsActive());
}

TEST_F(PartnersOnDuty, OnlySomebodyWhoIsThereWelcomesThePlayer) {
  PutOnDuty({0, 0, 0, 1, 0});
  for (int visit = 0; visit < 5; ++visit) {
    Come();
    EXPECT_EQ(Doing(3), "sp_touch1");
    EXPECT_TRUE(AppMgrs::Audio()->sourceVoice->IsPlaying());
    Page("Partner")->StartNextScene("A");
    Run(1);
    EXPECT_FALSE(AppMgrs::Audio()->sourceVoice->IsPlaying()) << "his voice ends with the page";
  }
  PutOnDuty({0, 2, 0, 1, 0});
  std::set<int> welcoming;
  for (int visit = 0; visit < 20 && welcoming.size() < 2; ++visit) {
    Come();
    welcoming.insert(Doing(1) == "sp_touch1" ? 1 : 3);
    Page("Partner")->StartNextScene("A");
    Run(1);
  }
  EXPECT_EQ(welcoming.size(), 2u) << "it isn't always the same one";
}

TEST_F(PartnersOnDuty, AStripAnswersAndAHeldOneShowsTheCardToo) {
  PutOnDuty({1, 0, 2, 0, 0});
  Come();
  std::string told;
  Strips().Initialize(
      Strips().deckMembers, [&](int place) { told += "tap" + std::to_string(place) + " "; },
      [&](const Row<User_Member>& member) { told += "hold" + std::to_string(member->user_member_id) + " "; });
  Press(0, 0.1);
  Press(1, 1);
  Press(2, 0.5);
  EXPECT_EQ(told, "tap0 tap2 ");
  told.clear();
  Press(2, 2);
  EXPECT_EQ(told, "hold2 tap2 ");
}

TEST_F(PartnersOnDuty, ACardOpensInTheMiddleOfThingsAndTheFooterLives) {
  PutOnDuty({1, 0, 2, 0, 0});
  Page("A")->StartNextScene("Partner");
  for (int i = 0; i < 300 && (Loaded() != "Partner" || Page("Partner")->IsFade()); ++i) Frames(1);
  ASSERT_EQ(Loaded(), "Partner");
  Press(2, 0.7);
  Run(1);
  ASSERT_EQ(Loaded(), "CharDetail");
  EXPECT_EQ(Page("CharDetail")->GetArgs<CharDetailCanvasController::Args>().userMember->user_member_id, 2u);
  EXPECT_TRUE(GameManager::Instance()->btnEnable);
}

TEST_F(PartnersOnDuty, TheTutorialLetsThePlayerTryAndLeadsOn) {
  PutOnDuty({1, 2, 0, 0, 0});
  Come();
  dynamic_cast<PartnerCanvasController&>(*Page("Partner"))
      .TutorialNavigation(GameConfig::Navigation::Group::DEBUG_STEP1);
  Run(1);
  const auto* step = DialogManager::Instance()->Current();
  ASSERT_TRUE(step);
  step->node->FindBelow("button")->Get<Button>()->clicked.Emit();
  Run(3);
  EXPECT_EQ(Loaded(), "Title") << "this edition has no page to form a deck";
  EXPECT_EQ(TakeLog().size(), 1u);
}

TEST_F(PartnersOnDuty, ABalloonThatIsInterruptedStaysClosed) {
  PutOnDuty({1, 2, 0, 0, 0});
  Come();
  const auto balloons = Part("balloons").Get<PartnerBalloonPlayer>()->partnerBalloon;
  balloons[0]->Begin();
  Run(0.1);
  balloons[0]->End();
  balloons[1]->Begin();
  Run(0.1);
  balloons[1]->End();
  balloons[1]->Begin();
  Run(0.5);
  EXPECT_FALSE(balloons[0]->IsOpen());
  EXPECT_FALSE(balloons[0]->node->IsActive());
  EXPECT_TRUE(balloons[1]->IsOpen());
  EXPECT_EQ(balloons[1]->node->Scale().x, 1);

  std::string dots;
  for (int second = 0; second < 5; ++second, Run(1)) dots += std::to_string(balloons[1]->txtBalloon->ShownCount());
  EXPECT_EQ(dots, "12301");
}

TEST_F(PartnersOnDuty, WordsStayOnTheScreenWhereverHeStands) {
  PutOnDuty({1, 2, 1, 2, 1});
  m_Asset_Message_Partner line;
  line.message_category = 1001;
  line.use_type = 4;
  line.serif = "四十文字もある長い台詞を、改行なしで言われても、紙のなかに、ちゃんと、おさまります。";
  std::vector lines(2, line);
  lines[0].member_id = 10103000;
  lines[1].member_id = 10105010;
  GameManager::Instance()->master->m_asset_message_partner = lines;
  Come();
  const Box screen = Page("Partner")->node->WorldBounds();
  for (int place = 0; place < 5; ++place) {
    Strips().ShowLine(place);
    Run(0.5);
    const Box paper = Strips().trBalloonParent->node->GetFirstBelow<Balloon>()->paper->WorldBounds();
    EXPECT_GE(paper.left, screen.left) << place;
    EXPECT_LE(paper.right, screen.right) << place;
    EXPECT_LT(paper.top, Strips().strips[0]->node->WorldBounds().Middle().y) << "above are the faces";
  }
}

TEST_F(PartnersOnDuty, WhoHasNothingToSayLeavesTheOthersSpeaking) {
  PutOnDuty({1, 2, 0, 0, 0});
  GameManager::Instance()->master->m_asset_message_partner = {};
  Come();
  const auto balloons = Part("balloons").Get<PartnerBalloonPlayer>()->partnerBalloon;
  balloons[0]->Begin();
  Strips().PlayVoice(1);
  EXPECT_TRUE(balloons[0]->IsOpen());
  EXPECT_FALSE(balloons[1]->IsOpen());
}

}  // namespace
