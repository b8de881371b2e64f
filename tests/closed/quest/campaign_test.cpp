/*
 * Sets campaign and offer rows in the shared master data and asks Campaign, or the badges of the
 * quest top page, what a player gets from them. An offer counts through its campaign: both carry
 * detail id 5, and the campaign must be in session. QuestCampaign is made anew after each change
 * of the rows, so every case reads its own offer.
 */
#include "closed/quest/campaign.h"

#include "closed/quest/quest_top_canvas_controller.h"
#include "core/utility_date_time.h"
#include "data/master_data_pack.h"
#include "data/user_data_pack.h"
#include "game/game_manager.h"
#include "tests/support/running_game.h"

using namespace Zeph;
using namespace std::chrono;

namespace {

// The rows hold their dates as text, so times are written relative to the server's clock and the
// cases hold on whatever day they run.
std::string At(TimeSpan fromNow) {
  return UtilityDateTime::GetBaseChangeDateFormat(UtilityDateTime::GetServerDate() + fromNow);
}

class CampaignTest : public GameAtPage {
 protected:
  // Rank 10 is what the to_rank cases are measured against. With finish_flg 0 no campaign would be
  // in session, and every offer below would come to nothing.
  CampaignTest() {
    user.user_status = {{.rank = 10, .finish_flg = 1}};
    master.m_campaign = {MakeCampaign(6, At(-days(1)), At(days(1)))};
  }
  static m_Campaign MakeCampaign(int category, const std::string& open, const std::string& close) {
    return {.campaign_category = category, .campaign_detail_id = 5, .open_date = open, .close_date = close};
  }

  MasterDataPack& master = *GameManager::Instance()->master;
  UserDataPack& user = *GameManager::Instance()->user;
};

TEST_F(CampaignTest, RunsFromItsFirstMomentToItsLastAndNotInTheTutorial) {
  const struct {
    int category;
    TimeSpan open, close;
    bool isRunning;
  } cases[] = {{6, -seconds(1), hours(1), true},
               {6, seconds(2), hours(1), false},
               {6, -hours(1), -seconds(1), false},
               {1, -hours(1), hours(1), false}};
  for (const auto& [category, open, close, isRunning] : cases) {
    master.m_campaign = {MakeCampaign(category, At(open), At(close))};
    EXPECT_EQ(Campaign::InSession(Campaign::Category::QUEST).size(), isRunning ? 1u : 0u);
  }
  master.m_campaign = {MakeCampaign(6, At(-hours(1)), At(hours(1)))};
  user.user_status = {{.finish_flg = 0}};
  EXPECT_TRUE(Campaign::InSession(Campaign::Category::QUEST).empty());
}

TEST_F(CampaignTest, AnOfferMeansOneCategoryOrAll) {
  struct Case {
    m_Campaign_Quest offer;
    int main, free, weekly, drops;  // how much cheaper; how much the weekly ones bring
  };
  // The player has rank 10, so to_rank 10 lets him in and 9 doesn't. He finished the tutorial two
  // days or 48 hours ago by the latest readable date, so 72 hours still hold and 47 don't. "7,8"
  // isn't taken apart and fits neither. Without a category the cheaper HP goes to all, but the
  // drops stay at 100, which means no bonus.
  const std::vector<Case> cases{
      {{.quest_categories = "7", .hp_ratio = 30, .drop_ratio = 150}, 0, 0, 30, 150},
      {{.quest_categories = "7,8", .hp_ratio = 30, .drop_ratio = 150}, 0, 0, 0, 100},
      {{.hp_ratio = 20, .drop_ratio = 150}, 20, 20, 20, 100},
      {{.to_rank = 10, .quest_categories = "1", .hp_ratio = 40}, 40, 0, 0, 100},
      {{.to_rank = 9, .quest_categories = "1", .hp_ratio = 40}, 0, 0, 0, 100},
      {{.to_rank = 10, .hp_ratio = 40}, 0, 0, 0, 100},  // for whom, but not for what
      {{.elapsed_expire = 72, .quest_categories = "2", .hp_ratio = 50}, 0, 50, 0, 100},
      {{.elapsed_expire = 47, .quest_categories = "2", .hp_ratio = 50}, 0, 0, 0, 100},
  };
  user.user_tutorial = {{.finish_date = At(-days(9))}, {.finish_date = At(-days(2))}, {.finish_date = "someday"}};
  for (const Case& one : cases) {
    m_Campaign_Quest offer = one.offer;
    offer.campaign_detail_id = 5;
    master.m_campaign_quest = {offer};
    const Campaign::QuestCampaign campaign;
    // A failure prints the index of the case.
    EXPECT_EQ((std::vector{campaign.HpRatio(1), campaign.HpRatio(2), campaign.HpRatio(7), campaign.DropRatio(7)}),
              (std::vector{one.main, one.free, one.weekly, one.drops}))
        << &one - cases.data();
    EXPECT_EQ(campaign.HasCampaign(7), one.weekly > 0 || one.drops > 100);
    EXPECT_EQ(campaign.HasQuestCampaign(), one.main + one.free + one.weekly > 0);
  }
}

TEST_F(CampaignTest, EachQuestsButtonTellsOfItsOwnOffer) {
  const std::pair<const char*, const char*> badges[] = {{"1", "mainQuestCampaignBadge"},
                                                        {"2", "freeQuestCampaignBadge"},
                                                        {"7", "youbiCampaignBadge"},
                                                        {"8", "ikuseiCampaignBadge"}};
  for (const auto& [category, own] : badges) {
    master.m_campaign_quest = {{.campaign_detail_id = 5, .quest_categories = category, .hp_ratio = 30}};
    Come<Quest::Top::QuestTopCanvasController>();
    std::string shown;
    // Joins the names of all badges that are lit, so a second one beside the right one fails as
    // well.
    for (const auto& [_, badge] : badges) shown += Part(badge).IsActive() ? badge : "";
    EXPECT_EQ(shown, own);
    Come("A");
  }
}

TEST_F(CampaignTest, AQuestTakesAtLeastOneUnlessItIsFree) {
  // The cost is rounded down but not below 1, unless the ratio reaches 100: 15 at 30 leaves 10.5
  // and costs 10, 10 at 95 leaves 0.5 and costs 1, and 10 at 120 costs 0. Even a quest of 0 costs
  // 1 without an offer.
  const struct {
    int vital, ratio, cost;
  } cases[] = {{10, 0, 10}, {0, 0, 1},    {10, 50, 5},  {10, 95, 1},
               {10, 99, 1}, {10, 100, 0}, {10, 120, 0}, {15, 30, 10}};
  for (const auto& [vital, ratio, cost] : cases) {
    master.m_campaign_quest = {{.campaign_detail_id = 5, .hp_ratio = ratio}};
    EXPECT_EQ(Campaign::QuestCampaign().CalculateVital(vital, 2), cost) << vital << " at " << ratio;
  }
}

}  // namespace
