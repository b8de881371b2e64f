#include "unplayed/quest/quest_table.h"

#include "closed/storylibrary/book_key.h"
#include "core/utility_date_time.h"
#include "data/master_data_pack.h"
#include "data/user_data_pack.h"
#include "game/game_manager.h"
#include "tests/support/running_game.h"

using namespace Zeph;
using namespace Zeph::Quest;
using namespace Zeph::Quest::QuestTable;

namespace {

class QuestTableTest : public GameAtPage {
 protected:
  MasterDataPack& master = *GameManager::Instance()->master;
};

TEST_F(QuestTableTest, AFreeQuestNamesWhatMayBeFoundThere) {
  EXPECT_TRUE(FreeQuest::Find(10).empty());
  master.m_quest_free = {{.quest_id = 71, .main_quest_id = 10},
                         {.quest_id = 72, .main_quest_id = 20},
                         {.quest_id = 73, .main_quest_id = 10},   // without a stage
                         {.quest_id = 74, .main_quest_id = 10}};  // where nothing is found
  master.m_quest_stage = {
      {.stage_id = 711, .quest_id = 71, .difficulty = 2, .recommended_attr = "G", .recommended_lv = 30, .spend = 5},
      {.stage_id = 712, .quest_id = 71},
      {.stage_id = 721, .quest_id = 72},
      {.stage_id = 741, .quest_id = 74}};
  master.m_quest_dropcomp = {{71, 3, 9, 1, 0}, {72, 1, 0, 0, 0}, {73, 1, 0, 0, 0}};
  master.m_enemy_drop = {{.enemy_drop_id = 1, .item_category = 52, .item_id = 6, .member_id = 8},
                         {.enemy_drop_id = 3, .item_category = 58, .item_id = 6, .member_id = 10100200}};
  const std::vector<FreeQuest> found = FreeQuest::Find(10);
  ASSERT_EQ(found.size(), 1u);
  const FreeQuest& quest = found.front();
  EXPECT_EQ((std::vector{quest.quest_id, quest.stage_id, quest.difficulty, quest.lv, quest.vit, quest.attr}),
            (std::vector{71, 711, 2, 30, 5, 3}));
  std::string items;
  for (const Item& item : quest.items) {
    items += std::to_string(item.drop_id) + ":" + std::to_string(item.item_id) + " ";
  }
  EXPECT_EQ(items, "3:10100200 1:6 ");
}

TEST_F(QuestTableTest, MapsKnowTheirPartnersAndPlaces) {
  master.m_asset_quest_point = {{.point_id = 3, .map_id = 1, .x = 30},
                                {.point_id = 2, .map_id = 9, .x = 20},
                                {.point_id = 1, .map_id = 1, .x = 10}};
  std::string places;
  for (const MapPlace& place : MapPlace::GetList(1)) places += std::to_string(place.x) + " ";
  EXPECT_EQ(places, "10 30 ");

  master.m_main_member = {{.main_member_id = 1}};
  master.m_quest_map = {{.map_id = 5, .main_member_id = 1, .name = "港"},
                        {.map_id = 6, .main_member_id = 2, .name = "丘"},
                        {.map_id = 7, .main_member_id = 1, .name = "灯台"}};
  std::string maps;
  for (const int partner : {1, 2}) {  // the second one isn't known
    for (const MemberMap& map : MemberMap::GetList(MainMemberId{partner})) maps += map.ip_name + " ";
  }
  EXPECT_EQ(maps, "港 灯台 ");
}

TEST_F(QuestTableTest, TheBookKeyIsTheFirstOneThatThePlayerHas) {
  UserDataPack& user = *GameManager::Instance()->user;
  const auto told = [] {
    const BookKey key = DataAccess::GetBookKeyAmount();
    return std::vector{DataAccess::GetBookKeyID(), key.itemID, key.amount};
  };
  user.user_item = {{3, 9}, {7, 2}};
  EXPECT_EQ(told(), (std::vector{0, 0, 0}));
  master.m_item = {{{.item_id = 3, .item_category = 1}},
                   {{.item_id = 6, .item_category = 4}},
                   {{.item_id = 7, .item_category = 4}}};
  EXPECT_EQ(told(), (std::vector{6, 7, 2}));
  user.user_item = {};
  EXPECT_EQ(told(), (std::vector{6, 0, 0}));
}

TEST(QuestDay, TheFirstDayOfAMaskCounts) {
  using namespace std::chrono;
  const struct {
    const char* mask;
    std::optional<weekday> week;
  } cases[] = {{"0010000", Wednesday}, {"0000001", Sunday}, {"1001000", Monday}, {"0000000", {}}, {"", {}},
               {"00000001", {}}};
  for (const auto& [mask, week] : cases) {
    EXPECT_EQ(UtilityDateTime::GetWeek(mask), week) << mask;
    EXPECT_EQ(DataAccess::GetDow(mask), week.value_or(Monday)) << mask;
  }
}

}  // namespace
