/*
 * Fills master and user tables by hand and checks the lookups that read them: places on a map,
 * maps of a partner, and the key for books. The tables belong to the running game, so each test
 * replaces them whole before it asks. The day masks are read by static functions from text alone,
 * so their test runs without a game.
 */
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
  // The base class is constructed first, so the game is up by the time this reference is bound.
  MasterDataPack& master = *GameManager::Instance()->master;
};

TEST_F(QuestTableTest, MapsKnowTheirPartnersAndPlaces) {
  // Listed with falling point_id, so the expected 10 before 30 can't come from the order of the
  // rows. The place with x 20 lies on map 9 and drops out.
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
  // Partner 2 has map 6 in m_quest_map but no row in m_main_member, so his list stays empty.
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
  // Items 6 and 7 share category 4. The ID alone is the first in the table, 6, while the amount
  // goes with the first one owned, 7 with 2 pieces. The 9 pieces of item 3 don't count, as its
  // category is 1.
  EXPECT_EQ(told(), (std::vector{6, 7, 2}));
  user.user_item = {};
  // With nothing owned the key falls back to item 6 and an amount of 0.
  EXPECT_EQ(told(), (std::vector{6, 0, 0}));
}

TEST(QuestDay, TheFirstDayOfAMaskCounts) {
  using namespace std::chrono;
  // The mask starts on Monday, so a 1 in third place is Wednesday, and of several the earliest
  // wins. A mask of eight characters gives no day even though it holds a 1.
  const struct {
    const char* mask;
    std::optional<weekday> week;
  } cases[] = {{"0010000", Wednesday}, {"0000001", Sunday}, {"1001000", Monday}, {"0000000", {}}, {"", {}},
               {"00000001", {}}};
  for (const auto& [mask, week] : cases) {
    EXPECT_EQ(UtilityDateTime::GetWeek(mask), week) << mask;
    // GetDow has no way to say "none": it answers Monday then.
    EXPECT_EQ(DataAccess::GetDow(mask), week.value_or(Monday)) << mask;
  }
}

}  // namespace
