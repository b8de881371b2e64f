#include "unplayed/quest/route_progress.h"

#include "core/utility_date_time.h"
#include "data/master_data_pack.h"
#include "data/user_data_pack.h"
#include "game/game_manager.h"
#include "tests/support/running_game.h"
#include "unplayed/quest/free_quest_map.h"

using namespace Zeph;
using namespace Zeph::Quest;

namespace {

class RouteProgress : public GameAtPage {
 protected:
  MasterDataPack& master = *GameManager::Instance()->master;
  UserDataPack& user = *GameManager::Instance()->user;
};

TEST_F(RouteProgress, TellsHowFarTheWaysHaveCome) {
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
    const auto behind = DataAccess::GetUserQuest(20);
    EXPECT_EQ(behind ? behind->main_member_id : 0, one.behind);
  }
  EXPECT_EQ(DataAccess::GetQuestIdByMemberId(MainMemberId{2}), 40);
  EXPECT_EQ(DataAccess::GetQuestIdByMemberId(MainMemberId{3}), 0);
}

TEST_F(RouteProgress, OfFreeQuestsOnlyAFightLeadsOn) {
  master.m_quest_main = {{.quest_id = 10, .main_member_id = 1, .map_id = 5, .episode_id = 1},
                         {.quest_id = 20, .main_member_id = 1, .map_id = 5, .episode_id = 2},
                         {.quest_id = 30, .main_member_id = 1, .map_id = 5, .episode_id = 3}};
  master.m_quest_stage = {{.stage_id = 101, .quest_id = 10, .stage_category = 10},
                          {.stage_id = 201, .quest_id = 20, .stage_category = 20}};
  user.user_quest = {{10, 1}, {20, 1}};
  const Map::FreeQuest chart{.mainMemberID = MainMemberId{1}, .mapID = 5};
  std::vector<int> listed, led;
  chart.observableInit.Subscribe(*Page(Loaded()), [&](const std::vector<MapData>& stages) {
    for (const MapData& stage : stages) {
      listed.push_back(stage.questID);
      chart.OnClick(stage);
    }
  });
  chart.observableSceneMove.Subscribe(*Page(Loaded()), [&](int quest) { led.push_back(quest); });
  chart.SetUp();
  EXPECT_EQ(listed, (std::vector{10, 20}));
  EXPECT_EQ(led, std::vector{20});
}

TEST_F(RouteProgress, AWayLeadsToTheWorkOfItsMap) {
  master.m_quest_main = {{.quest_id = 10, .main_member_id = 1}, {.quest_id = 20, .main_member_id = 1, .map_id = 5}};
  master.m_quest_map = {{.map_id = 4, .ip_id = 6}, {.map_id = 5, .ip_id = 7}};
  for (const auto& [quest, work] : {std::pair(10, 0), {20, 7}, {30, 0}}) {
    EXPECT_EQ(DataAccess::GetActiveIpID({.main_member_id = 1, .active_quest_id = quest}), work) << quest;
  }
}

TEST_F(RouteProgress, EachStoryThatWasFinishedOffersAFurtherStage) {
  const Rows<m_Quest_Stage> stages{{.stage_id = 503, .stage_category = 20},
                                   {.stage_id = 501, .stage_category = 10},
                                   {.stage_id = 502, .stage_category = 20}};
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
  const Rows<m_Quest_Stage> single{{.stage_id = 501, .stage_category = 10}};
  EXPECT_EQ(idOf(DataAccess::GetNextMainStage(single)), 0);
  EXPECT_EQ(idOf(DataAccess::GetNextBattleStage(single)), 0);
}

TEST_F(RouteProgress, SpecialQuestsThatAreOverHaveNoMinuteLeft) {
  SpecialData quests;
  EXPECT_EQ(quests.GetDiffTime(), "終了");
  const DateTime now = UtilityDateTime::GetServerDate();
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
  EXPECT_EQ((std::vector{quest.quest_id, quest.stage_id, quest.lv, quest.vit, quest.attr}),
            (std::vector{7, 71, 20, 8, 2}));
  EXPECT_EQ(EventTmpData::Find(8).stage_id, 0);
}

TEST_F(RouteProgress, AStoryLeadsBackToItsPageOrToTheQuestTop) {
  for (const auto& [scene, expected] : {std::pair("B", "B"), std::pair("", "QuestTop")}) {
    QuestParams::questScene = scene;
    QuestParams::ReturnQuest(*Page(Loaded()));
    Run(2);
    EXPECT_EQ(Loaded(), expected);
  }
}

}  // namespace
