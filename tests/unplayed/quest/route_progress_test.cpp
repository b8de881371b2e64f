/*
 * Checks what the game concludes from the player's ways through the main story: chapters reached
 * and finished, where a click on a map leads, and which work a way belongs to. Most tests put
 * quests and stages into the master tables, put progress into the user tables where it matters,
 * and then ask DataAccess or a map role. The others cover special quests, event quests and the
 * return from a story, which also depend on static state such as questScene and eventDataList.
 */
#include "unplayed/quest/route_progress.h"

#include "closed/quest/quest_free_renewal_canvas_controller.h"
#include "core/utility_date_time.h"
#include "data/master_data_pack.h"
#include "data/user_data_pack.h"
#include "game/game_manager.h"
#include "tests/support/running_game.h"
#include "unplayed/quest/map_roles.h"

using namespace Zeph;
using namespace Zeph::Quest;

namespace {

class RouteProgress : public GameAtPage {
 protected:
  MasterDataPack& master = *GameManager::Instance()->master;
  UserDataPack& user = *GameManager::Instance()->user;
};

TEST_F(RouteProgress, TellsHowFarTheWaysHaveCome) {
  // Chapter 3 has two episodes, so it takes quest 30 and not just quest 20 to finish it. Only
  // quest 40 carries the ending flag.
  master.m_quest_main = {{.quest_id = 10, .main_member_id = 1, .chapter_id = 1, .episode_id = 1},
                         {.quest_id = 20, .main_member_id = 1, .chapter_id = 3, .episode_id = 1},
                         {.quest_id = 30, .main_member_id = 1, .chapter_id = 3, .episode_id = 2},
                         {.quest_id = 40, .main_member_id = 2, .chapter_id = 5, .episode_id = 1, .ending_flg = 1}};
  struct Case {
    std::vector<User_Quest_Main> ways;
    std::vector<User_Quest> read;
    int highest, finished;
    bool isLast;
    int behind;  // who has left quest 20 behind
  };
  // In the second case the ways stand in chapters 3 and 5, so the highest is 5. Quests 10 and 20
  // are read, but chapter 3 still lacks quest 30, which leaves chapter 1 as the last finished one.
  // In the third case a way with a clear_num gives 9, a number no chapter here has, and reading
  // quest 30 finishes chapter 3.
  const std::vector<Case> cases{
      {{}, {}, 0, 0, false, 0},
      {{{.main_member_id = 1, .active_quest_id = 20}, {.main_member_id = 2, .active_quest_id = 40}},
       {{20, 1}, {10, 1}},
       5,
       1,
       true,
       2},
      {{{.main_member_id = 1, .active_quest_id = 30, .clear_num = 1}}, {{30, 1}}, 9, 3, false, 1},
      {{{.main_member_id = 2, .active_quest_id = 0}}, {{40, 0}, {30, 1}}, 0, 0, false, 0},
  };
  for (const Case& one : cases) {
    user.user_quest_main = one.ways;
    user.user_quest = one.read;
    EXPECT_EQ(DataAccess::GetMostHighChapterId(), one.highest);
    EXPECT_EQ(DataAccess::GetMaxValueOfClearedStage(), one.finished);
    EXPECT_EQ(DataAccess::IsLastUserQuest(MainMemberId{2}), one.isLast);
    // A way that stands on quest 20 itself hasn't left it. In the second case the answer is
    // therefore partner 2, who is at quest 40, although quest 20 belongs to partner 1.
    const auto behind = DataAccess::GetUserQuest(20);
    EXPECT_EQ(behind ? behind->main_member_id : 0, one.behind);
  }
  // The last case left partner 2 with active quest 0, so the 40 isn't taken from his way. Partner
  // 3 has no quest at all and gets 0.
  EXPECT_EQ(DataAccess::GetQuestIdByMemberId(MainMemberId{2}), 40);
  EXPECT_EQ(DataAccess::GetQuestIdByMemberId(MainMemberId{3}), 0);
}

TEST_F(RouteProgress, AChartLeadsToItsFightsAndOnWithTheStory) {
  master.m_quest_main = {{.quest_id = 10, .main_member_id = 1, .map_id = 5, .episode_id = 1},
                         {.quest_id = 20, .main_member_id = 1, .map_id = 5, .episode_id = 2},
                         {.quest_id = 30, .main_member_id = 1, .map_id = 5, .episode_id = 3}};
  // The stage categories decide where a click leads: quest 10 has only a stage of category 10,
  // quest 20 only one of category 20, and quest 30 has both.
  master.m_quest_stage = {{.stage_id = 101, .quest_id = 10, .stage_category = 10},
                          {.stage_id = 201, .quest_id = 20, .stage_category = 20},
                          {.stage_id = 301, .quest_id = 30, .stage_category = 10},
                          {.stage_id = 302, .quest_id = 30, .stage_category = 20}};
  user.user_quest_main = {{.main_member_id = 1, .active_flg = 1, .active_quest_id = 30}};
  user.user_quest = {{10, 1}, {20, 1}};
  std::vector<int> listed;
  std::string led;
  // Subscribes before SetUp so that the list told at the start is caught, then clicks every stage
  // that DataAccess lists for the map, not just those the role told.
  const auto use = [&](Map::IMapRole& role) {
    role.mainMemberID = MainMemberId{1};
    role.mapID = 5;
    role.observableInit.Subscribe(*Page(Loaded()), [&](const std::vector<MapData>& stages) {
      for (const MapData& stage : stages) listed.push_back(stage.questID);
    });
    role.observableSceneMove.Subscribe(*Page(Loaded()), [&](const Map::IMapRole::SceneMove& move) {
      const auto* story = std::get_if<Novel::NovelShareData>(&move);
      // A story adds its previous scene and its puzzle stage, a plain number just itself. Quest 30
      // with stage 302 can thus read "QuestTop302".
      led += story ? (*story)->prevScene + std::to_string((*story)->puzzle_stage_id)
                   : std::to_string(std::get<int>(move));
      led += " ";
    });
    role.SetUp();
    for (const MapData& stage : DataAccess::GetQuestMapList(role.mainMemberID, role.mapID)) role.OnClick(stage);
    // Hands out the text and empties it for the next role. The list of quests isn't emptied, so it
    // is compared after the first role only.
    return std::exchange(led, {});
  };
  Map::FreeQuest free;
  EXPECT_EQ(use(free), "20 ");
  // The free role offers the two quests already read. Quest 30 is active but unread, so it is
  // missing.
  EXPECT_EQ(listed, (std::vector{10, 20}));
  Map::MainQuest story;
  // Quest 10 leads nowhere, quest 20 gives its number, and quest 30 opens its story with stage 302
  // to follow.
  EXPECT_EQ(use(story), "20 QuestTop302 ");
  // The table is copied, extended and assigned back as a whole. Quest 40 gets no stages.
  auto quests = master.m_quest_main.Copy();
  quests.push_back({.quest_id = 40, .main_member_id = 1, .map_id = 5, .episode_id = 4});
  master.m_quest_main = quests;
  Map::MainQuest earlier;
  EXPECT_EQ(use(earlier), "20 302 ") << "more is to come on this map";
  Map::FreeQuest fights;
  EXPECT_EQ(use(fights), "20 40 ") << "a free one may be new to him";
}

TEST_F(RouteProgress, ASpecialQuestNeedsItsPageAndAServersList) {
  QuestFreeRenewalCanvasController::ClearArgs();
  // An empty list is enough to count as a list from the server, so the page's arguments are all
  // that is lacking here.
  eventDataList.emplace();
  EXPECT_FALSE(isAbleExec());
  Come<QuestFreeRenewalCanvasController>({CharaSelect::CharaSelectType::YOUBI_QUEST});
  EXPECT_TRUE(isAbleExec());
  eventDataList.reset();
  EXPECT_FALSE(isAbleExec());
}

TEST_F(RouteProgress, AWayLeadsToTheWorkOfItsMap) {
  master.m_quest_main = {{.quest_id = 10, .main_member_id = 1}, {.quest_id = 20, .main_member_id = 1, .map_id = 5}};
  master.m_quest_map = {{.map_id = 4, .ip_id = 6}, {.map_id = 5, .ip_id = 7}};
  // Quest 10 has no map and quest 30 isn't in the table, so both give 0. Quest 20 leads over map 5
  // to work 7.
  for (const auto& [quest, work] : {std::pair(10, 0), {20, 7}, {30, 0}}) {
    EXPECT_EQ(DataAccess::GetActiveIpID({.main_member_id = 1, .active_quest_id = quest}), work) << quest;
  }
}

TEST_F(RouteProgress, SpecialQuestsThatAreOverHaveNoMinuteLeft) {
  SpecialData quests;
  // Without an end time there is only the word for "over", with no time left behind it.
  EXPECT_EQ(quests.GetDiffTime(), "終了");
  const DateTime now = UtilityDateTime::GetServerDate();
  // 30 hours are one full day and six hours; the text names the day alone. The spare hours also
  // keep the answer at one day while the test's own clock moves on.
  quests.endTime = now + std::chrono::hours(30);
  EXPECT_EQ(quests.GetDiffTime(), "終了まで残り1日");
  quests.endTime = now - std::chrono::hours(30);
  EXPECT_EQ(quests.GetDiffTime(), "終了まで残り0分");
}

TEST_F(RouteProgress, AnEventsQuestTellsWhatItAsks) {
  master.m_quest = {{.quest_id = 7}};
  master.m_quest_stage = {
      {.stage_id = 71, .quest_id = 7, .recommended_attr = "B", .recommended_lv = 20, .spend = 8},
      {.stage_id = 81, .quest_id = 8}};
  const EventTmpData quest = EventTmpData::Find(7);
  // The attribute "B" becomes 2, and spend arrives as vit.
  EXPECT_EQ((std::vector{quest.quest_id, quest.stage_id, quest.lv, quest.vit, quest.attr}),
            (std::vector{7, 71, 20, 8, 2}));
  // Stage 81 belongs to quest 8, but m_quest has no such quest, so nothing of the stage is taken
  // over.
  EXPECT_EQ(EventTmpData::Find(8).stage_id, 0);
}

TEST_F(RouteProgress, AStoryLeadsBackToItsPageOrToTheQuestTop) {
  for (const auto& [scene, expected] : {std::pair("B", "B"), std::pair("", "QuestTop")}) {
    // questScene is static and keeps its value between rounds, so each round sets it anew. Empty
    // means the quest top.
    QuestParams::questScene = scene;
    QuestParams::ReturnQuest(*Page(Loaded()));
    Run(2);
    EXPECT_EQ(Loaded(), expected);
  }
}

}  // namespace
