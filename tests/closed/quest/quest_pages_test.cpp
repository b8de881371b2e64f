/*
 * Runs the quest pages and the data access beneath them on a small made-up story. The fixture
 * fills the master tables and StandAt sets how far the player has come; a test then either asks
 * DataAccess directly and flattens the answer into a string, or enters a page, emits clicks, lets
 * time run and reads labels, questions and the loaded page. The data must stand before a page is
 * entered, and loops go back to page A so that the next case enters it anew.
 */
#include "closed/quest/map_data.h"
#include "closed/quest/map_inertia_drag.h"
#include "closed/quest/profile.h"
#include "closed/quest/quest_free_renewal_canvas_controller.h"
#include "closed/quest/quest_map_canvas_controller.h"
#include "closed/quest/quest_top_canvas_controller.h"
#include "closed/shop/stamina_check.h"
#include "data/master_data_pack.h"
#include "data/user_data_pack.h"
#include "engine/scene/input.h"
#include "engine/scene/node.h"
#include "engine/widgets/button.h"
#include "engine/widgets/image.h"
#include "engine/widgets/label.h"
#include "game/game_manager.h"
#include "net/game_lib_data.h"
#include "scenario/novel_share_data_args.h"
#include "tests/support/notes.h"
#include "tests/support/running_game.h"
#include "ui/dialogs/base_dialog_content.h"
#include "ui/lists/scroll_list_controller.h"

using namespace Zeph;
using namespace Zeph::Quest;
using CharaSelect::CharaSelectType;

namespace {

constexpr MainMemberId who{1};

/// A story of five episodes on two maps; the fourth is a fight, the last one ends in three ways.
class QuestPages : public GameAtPage {
 protected:
  QuestPages() {
    // Quest 30 stands before 20 on purpose of the checks below: map lists come out by chapter and
    // episode, while GetLatestProgressStory goes by the order of these rows.
    master.m_quest_main = {
        {.quest_id = 10, .main_member_id = 1, .map_id = 6, .chapter_id = 0, .episode_id = 1},
        {.quest_id = 30, .main_member_id = 1, .map_id = 6, .chapter_id = 2, .episode_id = 1},
        {.quest_id = 20, .main_member_id = 1, .map_id = 6, .chapter_id = 1, .episode_id = 2},
        {.quest_id = 40, .main_member_id = 1, .map_id = 6, .chapter_id = 2, .episode_id = 2},
        {.quest_id = 50, .main_member_id = 1, .map_id = 7, .chapter_id = 9, .episode_id = 1, .ending_flg = 1}};
    // Category 10 is a story and 20 a fight; 11, 12 and 13 are the bad, normal and happy ending of
    // quest 50, all at the same step.
    master.m_quest_stage = {{.stage_id = 101, .quest_id = 10, .step = 1, .stage_category = 10},
                            {.stage_id = 201, .quest_id = 20, .step = 1, .stage_category = 10},
                            {.stage_id = 301, .quest_id = 30, .step = 1, .stage_category = 10},
                            {.stage_id = 401, .quest_id = 40, .step = 1, .stage_category = 20},
                            {.stage_id = 501, .quest_id = 50, .step = 1, .stage_category = 11},
                            {.stage_id = 502, .quest_id = 50, .step = 1, .stage_category = 12},
                            {.stage_id = 503, .quest_id = 50, .step = 1, .stage_category = 13}};
    user.user_status = {{.finish_flg = 1}};
  }
  // Quest 0 with timesFinished above 0 stands for a story that has ended; 0 with none finished is
  // a record that points to no quest. Both user tables are replaced, so nothing is left from an
  // earlier case.
  void StandAt(int quest, std::vector<User_Quest> read, int timesFinished = 0) {
    user.user_quest_main = {
        {.main_member_id = 1, .active_flg = 1, .active_quest_id = quest, .clear_num = timesFinished}};
    user.user_quest = std::move(read);
  }
  /// "1-2" for the second episode of the first chapter, with * where the story goes on and + where it was read.
  static std::string Told(const std::vector<MapData>& episodes) {
    std::string told;
    for (const MapData& one : episodes) {
      told += std::to_string(one.chapter) + "-" + std::to_string(one.episode) + (one.isPlay ? "*" : "") +
              (one.isClear ? "+" : "") + " ";
    }
    return told;
  }
  std::vector<std::string> Rows() {
    std::vector<std::string> rows;
    for (const ListRow* row : Part("questSelectScrollView").GetBelow<ListRow>()) {
      rows.push_back(row->Part<Button>().note->Text());
    }
    return rows;
  }
  // Only the first line of the message, or "" when no dialog is up. The label is found by its
  // node's name, so this works for dialogs of different classes.
  static std::string Question() {
    const auto* dialog = DialogManager::Instance()->Current();
    const std::string text = dialog ? dialog->node->FindBelow("Msg")->Get<Label>()->Text() : "";
    return text.substr(0, text.find('\n'));
  }
  /// By the golden button.
  void Agree() {
    Run(0.5);
    // A dialog with a "primary" button must be up: neither the current dialog nor the result of
    // the search is checked before use.
    const auto buttons = DialogManager::Instance()->Current()->node->GetBelow<Button>();
    (*std::ranges::find(buttons, "primary", &Button::Style))->clicked.Emit();
    Run(1);
  }
  void Tap(const char* button) {
    Part(button).Get<Button>()->clicked.Emit();
    Run(1);
  }

  MasterDataPack& master = *GameManager::Instance()->master;
  UserDataPack& user = *GameManager::Instance()->user;
};

TEST_F(QuestPages, AMapKnowsWhereTheStoryStands) {
  // Quest 20 is both read and next, so it carries both marks.
  StandAt(20, {{10, 1}, {20, 1}});  // for the second time
  EXPECT_EQ(Told(DataAccess::GetQuestMapList(who, 6)), "0-1+ 1-2*+ 2-1 2-2 ");
  // With true as third argument only episodes that were read are listed.
  EXPECT_EQ(Told(DataAccess::GetQuestMapList(who, 6, true)), "0-1+ 1-2*+ ");
  EXPECT_FALSE(DataAccess::GetQuestMapList(who, 6).back().IsNovel()) << "a fight";
  EXPECT_TRUE(DataAccess::GetQuestMapList(MainMemberId{2}, 6).empty());
  // The record is found by its member, not by active_flg: the one of member 1 isn't active, yet
  // its quest 30 gets the star.
  user.user_quest_main = {{.main_member_id = 2, .active_flg = 1, .active_quest_id = 10},
                          {.main_member_id = 1, .active_quest_id = 30}};
  EXPECT_EQ(Told(DataAccess::GetQuestMapList(who, 6)), "0-1+ 1-2+ 2-1* 2-2 ") << "in a story that rests";
  user.user_quest_main = {};
  EXPECT_TRUE(DataAccess::GetQuestMapList(who, 6).empty()) << "in one that hasn't begun";

  // No quest is active any more, so no episode has a star, but a map is still found.
  StandAt(0, {{10, 1}, {20, 1}}, 1);
  EXPECT_EQ(Told(DataAccess::GetActiveMapList()), "0-1+ 1-2+ 2-1 2-2 ") << "after its end";
  EXPECT_FALSE(DataAccess::GetLatestProgressStory());
  // Quest 40 is a fight, so the answer is a story before it. In the table's order 10, 30, 20, 40
  // that is 20; by chapters it would have been 30.
  StandAt(40, {});
  EXPECT_EQ(DataAccess::GetLatestProgressStory()->quest_id, 20) << "the last episode before the fight, as listed";
  user.user_quest_main = {};
  EXPECT_FALSE(DataAccess::GetLatestProgressStory());
  EXPECT_FALSE(DataAccess::GetMap());
}

TEST_F(QuestPages, AMapNamesWhatIsPlayedInEachQuest) {
  std::vector<m_Quest_Stage> stages = master.m_quest_stage.Copy();
  // Quest 20 gets a second step, and quest 40 a second stage at the same step.
  stages.push_back({.stage_id = 202, .quest_id = 20, .step = 2, .stage_category = 20});
  stages.push_back({.stage_id = 402, .quest_id = 40, .step = 1, .stage_category = 20});
  master.m_quest_stage = stages;
  master.m_quest_map = {{.map_id = 6, .name = "海"}};
  // Step 2 of quest 20 is under way, so its stage 202 is expected both as the current and as the
  // second stage.
  user.user_quest_main = {{.main_member_id = 1, .active_quest_id = 20, .active_step = 2, .clear_num = 1}};
  user.user_quest = {{10, 1}, {30, 1}};
  // Writes one line for each quest: map name, stage and second stage, then what it is and what it
  // leads to. "fought" means that nextSceneType isn't a novel, which can be so even when the
  // category is one.
  const auto tell = [](const std::vector<MapData>& quests) {
    std::string told;
    for (const MapData& one : quests) {
      EXPECT_EQ(one.memberID, who);
      told += one.mapName + std::to_string(one.stageID) + ">" + std::to_string(one.secondStageID);
      told += one.category == StageCategory::NOVEL ? " story" : " fight";
      told += one.nextSceneType == StageCategory::NOVEL ? "" : ", fought";
      told += std::string(one.isFree ? ", free" : "") + (one.isLast ? ", last" : "") + "\n";
    }
    return told;
  };
  EXPECT_EQ(tell(DataAccess::GetQuestMapList(who, 6)),
            "海101>0 story\n海202>202 story, fought\n海301>0 story\n海402>0 fight, fought, last\n");
  // Last is reckoned within the list that is given: without the unread quests 30 closes it, not
  // 40.
  EXPECT_EQ(tell(DataAccess::GetQuestMapList(who, 6, true)), "海101>0 story, free\n海301>0 story, free, last\n");
  // Map 7 has no row in m_quest_map, so its name is empty.
  EXPECT_EQ(tell(DataAccess::GetQuestMapList(who, 7)), "501>0 story, fought, last\n");
  master.m_quest_stage = {{.stage_id = 501, .quest_id = 50, .stage_category = 14}};
  EXPECT_EQ(tell(DataAccess::GetQuestMapList(who, 7)), "501>0 fight, fought, last\n") << "nothing of a main story";
}

TEST_F(QuestPages, TheLogTellsWhyThereIsNoMap) {
  const auto notes = [] { return NotesOf([] { EXPECT_FALSE(DataAccess::GetMap()); }); };
  // Quest 0 has no row, which is the first reason; the second case has the row, but its map_id is
  // 0.
  StandAt(0, {});
  EXPECT_EQ(notes(), "m_quest_main is null\n");
  master.m_quest_main = {{.quest_id = 10, .main_member_id = 1}};
  StandAt(10, {});
  EXPECT_EQ(notes(), "mapID is null: quest 10\n");
}

TEST_F(QuestPages, EachStoryThatWasFinishedOffersAFurtherStage) {
  // Out of order, to show that the stage ids decide. The first stage is never the answer here:
  // with no story finished it is the second, 502, and with one finished the third, 503. Two
  // finished would go beyond the end and stay at 503. A story counts once however often it was
  // finished, so clear_num 4 does no more than 1 would.
  const Zeph::Rows<m_Quest_Stage> stages{{.stage_id = 503, .stage_category = 20},
                                         {.stage_id = 501, .stage_category = 10},
                                         {.stage_id = 502, .stage_category = 20}};
  // 0 stands for no stage.
  const auto idOf = [](const Row<m_Quest_Stage>& stage) { return stage ? stage->stage_id : 0; };
  const struct {
    std::vector<User_Quest_Main> ways;
    int next, nextFight;
  } cases[] = {{{{.main_member_id = 1}}, 502, 502},
               {{{.main_member_id = 1, .clear_num = 4}}, 503, 503},
               {{{.main_member_id = 1, .clear_num = 1}, {.main_member_id = 2, .clear_num = 1}}, 503, 503}};
  for (const auto& [ways, next, nextFight] : cases) {
    user.user_quest_main = ways;
    EXPECT_EQ(idOf(DataAccess::GetNextMainStage(stages)), next);
    EXPECT_EQ(idOf(DataAccess::GetNextBattleStage(stages)), nextFight);
  }
  // A quest with only its first stage has nothing further to offer.
  const Zeph::Rows<m_Quest_Stage> single{{.stage_id = 501, .stage_category = 10}};
  EXPECT_EQ(idOf(DataAccess::GetNextMainStage(single)), 0);
  EXPECT_EQ(idOf(DataAccess::GetNextBattleStage(single)), 0);
}

TEST_F(QuestPages, AFreeQuestNamesWhatMayBeFoundThere) {
  StandAt(10, {});
  const auto find = [] { return DataAccess::GetQuestMapList(who, 6).front().freeQuest; };
  EXPECT_TRUE(find().empty());
  // Of these only 71 is left: 72 belongs to another main quest, and the others lack a stage or
  // drops.
  master.m_quest_free = {{.quest_id = 71, .main_quest_id = 10},
                         {.quest_id = 72, .main_quest_id = 20},
                         {.quest_id = 73, .main_quest_id = 10},   // without a stage
                         {.quest_id = 74, .main_quest_id = 10}};  // where nothing is found
  master.m_quest_stage = {
      {.stage_id = 711, .quest_id = 71, .difficulty = 2, .recommended_attr = "G", .recommended_lv = 30, .spend = 5},
      {.stage_id = 712, .quest_id = 71},
      {.stage_id = 721, .quest_id = 72},
      {.stage_id = 741, .quest_id = 74}};
  // Quest 71 names the drops 3, 9, 1 and 0. There are rows for 3 and 1 only, so these two are
  // found, in the order named here and not in that of m_enemy_drop.
  master.m_quest_dropcomp = {{71, 3, 9, 1, 0}, {72, 1, 0, 0, 0}, {73, 1, 0, 0, 0}};
  master.m_enemy_drop = {{.enemy_drop_id = 1, .item_category = 52, .item_id = 6, .member_id = 8},
                         {.enemy_drop_id = 3, .item_category = 58, .item_id = 6, .member_id = 10100200}};
  const std::vector<QuestTable::FreeQuest> found = find();
  ASSERT_EQ(found.size(), 1u);
  const QuestTable::FreeQuest& quest = found.front();
  // Taken from stage 711, the first of its two, with the attribute "G" turned into 3.
  EXPECT_EQ((std::vector{quest.quest_id, quest.stage_id, quest.difficulty, quest.lv, quest.vit, quest.attr}),
            (std::vector{71, 711, 2, 30, 5, 3}));
  std::string items;
  for (const QuestTable::Item& item : quest.items) {
    items += std::to_string(item.drop_id) + ":" + std::to_string(item.item_id) + " ";
  }
  // An item of category 58 goes by its member_id, the one of category 52 by its item_id.
  EXPECT_EQ(items, "3:10100200 1:6 ");
}

TEST_F(QuestPages, OneProfileIsOpenAtATime) {
  // Shown twice, but a single Dismiss below must leave no dialog, so the second call may not have
  // opened another.
  for (int i = 0; i < 2; ++i) {
    Profile::ShowProfile(DataAccess::GetMainChara(who));
    Run(1);
  }
  ASSERT_TRUE(DialogManager::Instance()->Current());
  DialogManager::Instance()->Dismiss();
  Run(1);
  EXPECT_FALSE(DialogManager::Instance()->Current());
  Profile::ShowProfile(DataAccess::GetMainChara(who));
  Run(1);
  EXPECT_TRUE(DialogManager::Instance()->Current()) << "once it has been closed it opens again";
}

TEST_F(QuestPages, OfSeveralEndingsTheLastOneThatWasReachedIsReadAgain) {
  // The endings rank bad, normal, happy, and the highest flag that is set decides: normal and
  // happy together give 503. With none reached it is the first stage, 501.
  const struct {
    int bad, normal, happy, stage;
  } cases[] = {{0, 0, 0, 501}, {1, 0, 0, 501}, {1, 1, 0, 502}, {0, 1, 1, 503}};
  for (const auto& [bad, normal, happy, stage] : cases) {
    user.user_quest_main = {
        {.main_member_id = 1, .clear_happy_flg = happy, .clear_normal_flg = normal, .clear_bad_flg = bad}};
    EXPECT_EQ(DataAccess::GetQuestMapList(who, 7).front().stageID, stage);
  }
}

TEST_F(QuestPages, TheStoryIsListedFromItsNextEpisodeBack) {
  // The next episode comes first, then what was read before it, backwards. On a second reading
  // from quest 10 the later episodes aren't listed, though they were read. Before a fight there is
  // no next row, and after the end the list runs forwards.
  const struct {
    int active;
    std::vector<User_Quest> read;
    std::vector<std::string> rows;
  } cases[] = {
      {30, {{10, 1}, {20, 1}}, {"第2章　第1話", "第1章　第2話", "導入章　第1話"}},
      {10, {{10, 1}, {20, 1}, {30, 1}}, {"導入章　第1話"}},
      {40, {{10, 1}, {20, 1}, {30, 1}}, {"第2章　第1話", "第1章　第2話", "導入章　第1話"}},  // before a fight
      {0, {{10, 1}, {20, 1}, {30, 1}}, {"導入章　第1話", "第1章　第2話", "第2章　第1話"}},   // after its end
  };
  for (const auto& [active, read, rows] : cases) {
    StandAt(active, read, active == 0 ? 1 : 0);
    Come<QuestFreeRenewalCanvasController>({CharaSelectType::MAIN_QUEST});
    EXPECT_EQ(Rows(), rows);
    const auto buttons = Part("questSelectScrollView").GetBelow<Button>();
    // This style marks the row where the story goes on. Before the fight and after the end there
    // is none.
    EXPECT_EQ(std::ranges::count(buttons, "rich-row-next", &Button::Style), active == 0 || active == 40 ? 0 : 1);
    EXPECT_FALSE(Part("txtEmpty").IsActive());
    Page(Loaded())->StartNextScene("A");
    Run(1);
  }
}

TEST_F(QuestPages, AnotherMapOfTheStoryIsListedForWhoAsks) {
  // The next quest, 50, lies on map 7, so without further arguments only that map is listed.
  StandAt(50, {{10, 1}, {20, 1}, {30, 1}, {40, 1}});
  Come<QuestFreeRenewalCanvasController>({CharaSelectType::MAIN_QUEST});
  EXPECT_EQ(Rows(), std::vector<std::string>{"最終章　第1話"});
  Page(Loaded())->StartNextScene("A");
  Run(1);
  // With member and map given, map 6 is listed forwards. Quest 40 was read too but is a fight, so
  // it has no row.
  Come<QuestFreeRenewalCanvasController>({CharaSelectType::MAIN_QUEST, who, 6});
  EXPECT_EQ(Rows(), (std::vector<std::string>{"導入章　第1話", "第1章　第2話", "第2章　第1話"}));
}

TEST_F(QuestPages, AStoryThatCantGoOnLeadsToTheTopAndAReplayToTheList) {
  StandAt(30, {{10, 1}, {20, 1}});
  std::vector<m_Quest_Stage> stages = master.m_quest_stage.Copy();
  // Every stage gets a story, so that both rows can open the Novel page.
  for (m_Quest_Stage& stage : stages) stage.novel_id = 990000100;  // any story that there is
  master.m_quest_stage = stages;
  // Row 0 is quest 30, the next episode, and row 1 is quest 20, which was read already. Which one
  // was tapped decides the prevScene handed to the Novel page.
  for (const auto& [row, back] : {std::pair(0, "QuestTop"), {1, "QuestFreeRenewal"}}) {
    Come<QuestFreeRenewalCanvasController>({CharaSelectType::MAIN_QUEST});
    Part("questSelectScrollView").GetBelow<ListRow>().at(row)->Part<Button>().clicked.Emit();
    Await([this] { return Page("Novel"); });
    EXPECT_EQ(Page("Novel")->GetArgs<Novel::NovelShareData>()->prevScene, back);
    Page("Novel")->StartNextScene("A");
    Run(1);
  }
}

TEST_F(QuestPages, PartnersAreShownInPlaceOfTheirQuests) {
  StandAt(20, {{10, 1}});
  // Only member 1 gets a map here, but the picture for member 2 is expected all the same.
  master.m_quest_map = {{.map_id = 6, .main_member_id = 1, .name = "海", .img_path = "island.jpg"}};
  Come<QuestFreeRenewalCanvasController>({CharaSelectType::FREE_QUEST});
  auto& page = dynamic_cast<QuestFreeRenewalCanvasController&>(*Page(Loaded()));
  page.charaButtonLoad();
  Run(1);
  EXPECT_TRUE(page.charaButtonSpriteList[who]);
  EXPECT_TRUE(page.charaButtonSpriteList[MainMemberId{2}]) << "also of who has no map";
  // The plate of partners and the list of quests share the place, so exactly one of them is shown
  // in either mode.
  for (const bool isCharaSelect : {true, false}) {
    page.SetLayerMode(isCharaSelect);
    EXPECT_EQ(Part("charaPlate").IsActive(), isCharaSelect);
    EXPECT_EQ(Part("questSelectScrollView").IsActive(), !isCharaSelect);
  }
}

TEST_F(QuestPages, WhoComesWithoutAWordGetsWhatHeHadUntilTheTopForgetsIt) {
  StandAt(10, {});
  Come<QuestFreeRenewalCanvasController>({CharaSelectType::MAIN_QUEST});
  Page(Loaded())->StartNextScene("B");
  Run(1);
  // Comes with no arguments, so the page has to use those of the visit before.
  Come("QuestFreeRenewal");
  EXPECT_EQ(Rows().size(), 1u);
  // Entering the top drops the kept arguments. Without any the list can't tell what to show and
  // goes back.
  Come<Top::QuestTopCanvasController>();
  Page(Loaded())->StartNextScene("QuestFreeRenewal");
  Run(3);
  EXPECT_EQ(Loaded(), "QuestTop") << "it leads back";
}

TEST_F(QuestPages, AfterItsDayAQuestCanNoLongerBeChosen) {
  using namespace std::chrono;
  // Thirty seconds before the end of a Sunday, when the weekly quests close. The offset of zero
  // keeps the app's day the same as this one.
  auto now = sys_days(2026y / December / 27) + hours(23) + minutes(59) + seconds(30);
  app.calendar.now = [&now] { return now; };
  app.calendar.offset = [](auto) { return seconds(0); };
  StandAt(20, {{10, 1}});
  master.m_quest_map = {{.map_id = 6, .main_member_id = 1, .name = "海", .img_path = "island.jpg"}};
  Come<QuestFreeRenewalCanvasController>({CharaSelectType::YOUBI_QUEST});
  EXPECT_EQ(Part("txtRemain").Get<Label>()->Text(), "終了まで　残り 0分");
  // Midnight passes while the page is open, so the row is still there to be tapped but must answer
  // with a question instead of a quest.
  now += minutes(1);
  Run(30);
  Part("questSelectScrollView").GetFirstBelow<ListRow>()->Part<Button>().clicked.Emit();
  EXPECT_EQ(Question(), "開催期間外のため選択できません");
  EXPECT_EQ(Question(), "開催期間外のため選択できません");
  Agree();
  Run(2);
  EXPECT_EQ(Loaded(), "QuestTop");
}

TEST_F(QuestPages, WhoseQuestsHaveChangedLeadsBackToReadThemAnew) {
  StandAt(20, {{10, 1}});
  Come<QuestFreeRenewalCanvasController>({CharaSelectType::FREE_QUEST});
  // Called directly, so no quest data has to change for it.
  static_cast<QuestFreeRenewalCanvasController*>(Page(Loaded()))->ShowUpdateDataModal();
  EXPECT_EQ(Question(), "データを再取得します");
  Agree();
  Run(2);
  EXPECT_EQ(Loaded(), "QuestTop");
}

TEST_F(QuestPages, AnotherPartnerIsOneQuestionAwayAndNothingIsLost) {
  StandAt(20, {});
  Come<Top::QuestTopCanvasController>();
  Tap("btnChangeCharacter");
  EXPECT_EQ(Question(), "メインパートナーを");
  Agree();
  Run(2);
  EXPECT_EQ(Loaded(), "QuestCharaSelect");
}

TEST_F(QuestPages, TheTopNamesTheNextEpisode) {
  for (const auto& [quest, name] : {std::pair(10, "導入章1話から"), {30, "2章1話から"}, {50, "最終章1話から"}}) {
    StandAt(quest, {});
    Come<Top::QuestTopCanvasController>();
    EXPECT_EQ(Part("nextStory").Get<Label>()->Text(), name);
    Come("A");
  }
}

TEST_F(QuestPages, WithoutAStoryTheTopLeadsToThePartners) {
  // No record at all means no partner either, so there is no profile to show.
  user.user_quest_main = {};
  Come<Top::QuestTopCanvasController>();
  EXPECT_FALSE(Part("btnProfile").IsActive());
  Tap("btnMainQuest");
  Run(2);
  EXPECT_EQ(Loaded(), "QuestCharaSelect");
}

TEST_F(QuestPages, AfterAnEndingTheTopLeadsToThePartners) {
  // Quest 0 after one finished story: there is no next episode to name, so the button leads on to
  // the choice of partner.
  StandAt(0, {{10, 1}, {20, 1}, {30, 1}, {50, 1}}, 1);
  Come<Top::QuestTopCanvasController>();
  EXPECT_EQ(Part("nextStory").Get<Label>()->Text(), "");
  Tap("btnMainQuest");
  Run(2);
  EXPECT_EQ(Loaded(), "QuestCharaSelect");
}

TEST_F(QuestPages, BeforeAFightTheStoryStandsStill) {
  // Quest 40 is the fight, and nothing is marked as read, so no episode can be replayed either.
  StandAt(40, {});
  Come<Top::QuestTopCanvasController>();
  EXPECT_FALSE(Part("btnMainQuest").Get<Button>()->IsInteractable());
  Come<Map::CanvasController>();
  EXPECT_TRUE(Part("charaImage").Get<Image>()->GetSprite()) << "whose story it is";
  std::string marks;
  // Each place shows either the battle icon or its number, never both and never neither.
  for (const Button* place : Part("places").GetBelow<Button>()) {
    marks += place->node->FindBelow("battleIcon")->IsActive() ? 'x' : '1';
    EXPECT_NE(place->node->FindBelow("battleIcon")->IsActive(), place->node->FindBelow("novelNo")->IsActive());
  }
  EXPECT_EQ(marks, "111x") << "a fight has a mark in place of its number";
  // Taps all four places, the fight among them, and the page must stay where it is.
  for (Button* place : Part("places").GetBelow<Button>()) place->clicked.Emit();
  Run(2);
  EXPECT_EQ(Loaded(), "QuestMap");
}

TEST_F(QuestPages, AMapsOwnPlacesCountFromItsFirstField) {
  StandAt(10, {});
  // One row is enough: its point 0 gives the place of the first episode.
  master.m_asset_quest_point = {{.point_id = 0, .map_id = 6, .x = 5, .y = 2}};
  const auto places = Map::CanvasController::PlacesOf(DataAccess::GetQuestMapList(who, 6));
  EXPECT_EQ(places.front(), (Vec2{-64, -448}));
  // Without rows the places have to be worked out from the number of episodes alone.
  master.m_asset_quest_point = {};
  for (const size_t count : {1u, 14u, 25u, 28u}) {
    // Pairs, because a set needs an order. Two episodes on the same spot would fall together and
    // make the set smaller than count.
    std::set<std::pair<float, float>> apart;
    for (const Vec2 place : Map::CanvasController::PlacesOf(std::vector<MapData>(count))) {
      apart.insert({place.x, place.y});
      EXPECT_LT(std::abs(place.x), 220);
      // Pulled as far as it goes, the chart shows what lies in the half of the screen below its title.
      EXPECT_LT(std::abs(place.y) - Map::MapInertiaDrag::glideReach.y, 568 - 102 - 100) << count;
    }
    EXPECT_EQ(apart.size(), count);
  }
}

TEST_F(QuestPages, TheChartGlidesFurtherThanItCanBePulled) {
  StandAt(10, {});
  Come<Map::CanvasController>();
  auto& chart = *Part("surface").Get<Map::MapInertiaDrag>();
  // Presses at the origin, moves to way, holds for the given seconds and lets go. The time
  // matters: after 60 seconds the chart rests where it was pulled, after 0.1 it glides on.
  const auto pull = [&](Vec2 way, double seconds) {
    PointerEvent finger;
    chart.OnPointerDown(finger);
    chart.OnBeginDrag(finger);
    finger.position = way;
    chart.OnDrag(finger);
    Run(seconds);
    chart.OnEndDrag(finger);
  };
  chart.SetPlace({0, 0});
  // Held for long, a pull of 300 either way stops at 50 and 85.
  pull({300, -300}, 60);
  EXPECT_EQ(Part("surface").AnchoredPosition(), (Vec2{50, -85}));
  // A quick one glides past those limits, as far as 580 and 400.
  pull({900, -900}, 0.1);
  Run(3);
  const Vec2 glided = Part("surface").AnchoredPosition();
  EXPECT_EQ(glided, (Vec2{580, -400}));
  // Starts from where the glide ended: y follows the finger from -400 to -390, and x, already at
  // its limit, stays at 580. Neither is drawn back to the nearer limits of a pull.
  pull({30, 10}, 60);
  EXPECT_EQ(Part("surface").AnchoredPosition(), (Vec2{580, -390})) << "it doesn't jump back under the finger";

  // An episode's button takes the touch, but the drag comes here.
  pull({-200, 200}, 0.1);
  Run(0.1);
  // Without an OnPointerDown before it, so beginning the drag must by itself stop the glide.
  chart.OnBeginDrag(PointerEvent());
  const Vec2 held = Part("surface").AnchoredPosition();
  Run(0.3);
  EXPECT_EQ(Part("surface").AnchoredPosition(), held) << "it glides on under the finger";
}

// ---------------------------------------------------------------- nobody answers

TEST_F(QuestPages, WhatNobodyAnswersChangesNothingAndLeavesThePageAlone) {
  // At rank 1 the most HP is 20, which is why a need of 21 is refused even with 30 at hand.
  master.m_user_exp = {{.rank = 1, .hp = 20}};
  master.m_item = {{{.item_id = 1, .item_category = 1, .name = "お茶"}}};
  // CheckStamina is true when HP falls short, and told lists the dialogs in turn. HP equal to the
  // need is enough. A tea is offered before stones, so 9 stones go unmentioned beside one tea;
  // without tea it takes 3 stones, and with 2 the first message is the last.
  const struct {
    int hp, need, teas, stones;
    std::vector<std::string> told;
  } cases[] = {
      {10, 10, 0, 0, {}},
      {30, 21, 0, 0, {"現在の最大体力では挑戦できません"}},
      {5, 10, 0, 2, {"体力が不足しているため"}},
      {5, 10, 1, 9, {"体力が不足しているため", "準備中です"}},
      {5, 10, 0, 3, {"体力が不足しているため", "ベラムストーン3個を使用して", "準備中です"}},
  };
  for (const auto& [hp, need, teas, stones, told] : cases) {
    user.user_status = {{.rank = 1, .hp = hp, .finish_flg = 1}};
    user.user_item = {{1, teas}};
    GameManager::Instance()->gameLibData->free = stones;
    EXPECT_EQ(CheckStamina(need), !told.empty());
    // Agreeing to one dialog brings up the next, and after the last none may be left.
    for (const std::string& line : told) {
      Run(1);
      EXPECT_EQ(Question(), line);
      Agree();
    }
    Run(1);
    EXPECT_FALSE(DialogManager::Instance()->IsShow());
    // Even after agreeing to everything no tea may be gone.
    EXPECT_EQ(user.user_item.front().amount, teas);
  }
}

}  // namespace
