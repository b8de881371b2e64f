/*
 * Tests the small animated figures wherever they stand: alone, in the group of those on duty, in a
 * dialog and beside a card. The usual check is the name of the current clip, with "stay" as the
 * state to which a figure returns by itself. Taps are sent by emitting a button's signal, and Run
 * lets the clip go on or end. A pose that isn't drawn gives no figure, no dialog and no button.
 */
#include "ui/partners/small_figure.h"

#include "data/master_data_pack.h"
#include "data/user_data_pack.h"
#include "engine/scene/animator.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/widgets/button.h"
#include "game/game_manager.h"
#include "tests/support/running_game.h"
#include "ui/partners/char_detail_character.h"
#include "ui/partners/partner_sd_group.h"
#include "ui/partners/sd_chara_dialog.h"

using namespace Zeph;

namespace {

class SmallFigures : public GameAtPage {};

TEST_F(SmallFigures, EveryCardHasOneWithAllItsClips) {
  auto& figure = Page("A")->node->AddChild("figure").Add<SmallFigure>();
  for (const m_Member& card : GameManager::Instance()->master->m_member) {
    // The same component shows one card after another, which lets the last check of this test find
    // any figure left over from an earlier card.
    figure.Show(card);
    ASSERT_TRUE(figure.IsSomebody()) << card.name;
    for (const char* clip : GameConfig::SDChara::AnimationName) EXPECT_TRUE(figure.Clips()->states.contains(clip));
    EXPECT_EQ(figure.Clips()->Current(), "stay");
  }
  // RUN plays the clip called "move". It goes round by itself, so PlayOnce has to end it.
  figure.PlayOnce(GameConfig::SDChara::AnimIndex::RUN);
  EXPECT_EQ(figure.Clips()->Current(), "move");
  Run(2);
  EXPECT_EQ(figure.Clips()->Current(), "stay") << "also after what goes round";
  EXPECT_EQ(figure.node->Children().size(), 1u) << "nobody stands behind him";
}

TEST_F(SmallFigures, ThoseOnDutyStandOnTheirPlaces) {
  UserDataPack& user = *GameManager::Instance()->user;
  user.user_member = {{.user_member_id = 7, .member_id = 10105001}, {.user_member_id = 8, .member_id = 10101030}};
  // Two decks, and the one with main_deck_flg comes second: taking simply the first would put the
  // figure on the wrong place.
  User_Member_Deck reserve, onDuty;
  reserve.user_member_id_pos = {7};
  onDuty.main_deck_flg = 1;
  // An id of 0 is an empty place. Member 7 stands on the second of five and 8 on the fourth, which
  // gives "-x-x-" below.
  onDuty.user_member_id_pos = {0, 7, 0, 8, 0};
  user.user_member_deck = {reserve, onDuty};
  auto& group = *App::Get().templates.Instantiate("partners/SmallFigures", Page("A")->node)->Get<PartnerSDGroup>();
  group.Initialize();
  std::string places;
  for (const auto& place : group.btnSDs) places += place->node->IsActive() ? 'x' : '-';
  EXPECT_EQ(places, "-x-x-");

  Animator& clips = *Ref(group.btnSDs[1]->node->GetFirstBelow<SmallFigure>()->Clips());
  group.btnSDs[1]->clicked.Emit();
  EXPECT_EQ(clips.Current(), "sp_touch1");
  Run(2);
  // The clip from the first tap is still running here. A second later it is over, which it
  // wouldn't be if this tap had started it again.
  group.btnSDs[1]->clicked.Emit();
  Run(1);
  EXPECT_EQ(clips.Current(), "stay") << "the second tap didn't begin it anew";
}

TEST_F(SmallFigures, WhoIsntDrawnHasNoDialog) {
  // Create gives nothing instead of an empty dialog, so whoever calls it has to check the result.
  EXPECT_FALSE(SDCharaDialog::Create(m_Member{.name = "郵便屋", .pose_name = "nobody"}));
  const auto dialog = SDCharaDialog::Create(m_Member{.name = "刻", .pose_name = "toki-winter"});
  ASSERT_TRUE(dialog);
  bool isClosed = false;
  dialog->SetCloseButton("閉じる", [&] { isClosed = true; });
  DialogManager::Instance()->Show(dialog);
  Run(1);
  // The back key has to take the same way as the close button, whose handler sets the flag.
  dialog->OnClickBackKey();
  EXPECT_TRUE(isClosed);
}

TEST_F(SmallFigures, BesideACardOneDoesSomethingAtEachTapOrWhatIsAsked) {
  auto& figure =
      *Page("A")
           ->node
           ->Adopt(app.templates.Make("devtools/Fighter", {{"side", "1"}, {"villain", "false"}, {"pace", "1"}}))
           .Get<Partner::CharDetailCharacter>();
  figure.Initialize(m_Member{.pose_name = "nobody"});
  // Exactly one line: the missing figure is told once, and its button goes away because a tap
  // could do nothing.
  EXPECT_EQ(TakeLog().size(), 1u);
  EXPECT_FALSE(figure.btnClick->node->IsActive());

  const m_Member toki{.pose_name = "toki"};
  figure.Initialize(toki);
  std::set<std::string> clips;
  figure.SkeletonRoot->entered.Subscribe(figure, [&](const std::string& clip) { clips.insert(clip); });
  // The clip of a tap isn't fixed, so forty taps are made and more than seven different names are
  // enough. Tapping before a clip ends shows that a tap may cut it short.
  for (int i = 0; i < 40; ++i) {
    figure.btnClick->clicked.Emit();
    Run(0.5);  // sooner than it ends
  }
  EXPECT_GT(clips.size(), 7u) << "of ten";
  // Lets the clip of the last tap run out.
  Run(5);
  EXPECT_EQ(figure.SkeletonRoot->Current(), "stay");

  clips.clear();
  // With handlers given, a tap calls them in place of playing a clip. The first goes to the
  // figure's button, the second to the badge that it switches on.
  figure.Initialize(toki, [&] { figure.SetBadge(true); }, [&] { figure.SetBadge(false); });
  figure.btnClick->clicked.Emit();
  EXPECT_TRUE(figure.btnClickBadge->node->IsActive());
  Run(0.5);
  figure.btnClickBadge->clicked.Emit();
  EXPECT_FALSE(figure.btnClickBadge->node->IsActive());
  // A clip played by either tap would be in this set too.
  EXPECT_EQ(clips, std::set<std::string>{"stay"});
}

}  // namespace
