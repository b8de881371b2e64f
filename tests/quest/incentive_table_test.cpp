/*
 * Checks how the gifts for collecting members and stories are worked out: a count is compared with
 * the thresholds in the album tables, and the rows reached or still ahead are joined to the gift
 * table by incentive_id. The fixture supplies the gifts, and the tests supply thresholds and
 * progress. The functions under test read this shared data anew, so a test changes a table and
 * simply asks again.
 */
#include "quest/incentive_table.h"

#include "data/master_data_pack.h"
#include "data/user_data_pack.h"
#include "game/game_manager.h"
#include "tests/support/running_game.h"

using namespace Zeph;
using namespace Zeph::Quest;

namespace {

class Incentives : public GameAtPage {
 protected:
  /// 58 is a partner's card. The gift 3 brings two things.
  Incentives() {
    // The partner's card is reported by its member_id, 11, instead of its item_id, 9. The first
    // row also has a member_id, yet as another category it keeps item 31.
    master.m_album_incentive = {{.incentive_id = 3, .item_category = 4, .item_id = 31, .member_id = 9, .amount = 2},
                                {.incentive_id = 1, .item_category = 58, .item_id = 9, .member_id = 11},
                                {.incentive_id = 3, .item_category = 4, .item_id = 32},
                                {.incentive_id = 2, .item_category = 4, .item_id = 21},
                                {.incentive_id = 7, .item_category = 4, .item_id = 71}};
  }
  static std::string Items(const std::vector<Incentive>& all) {
    std::string told;
    for (const Incentive& one : all) told += std::to_string(one.item_id) + " ";
    return told;
  }
  // Returns 0 for no gift, a number that none of the item ids here uses.
  static int Item(const std::optional<Incentive>& one) { return one ? one->item_id : 0; }

  MasterDataPack& master = *GameManager::Instance()->master;
  UserDataPack& user = *GameManager::Instance()->user;
};

TEST_F(Incentives, GoByWhatAServerHasCounted) {
  // A row holds its own id, the threshold and the gift. With 12 members the thresholds 5 and 10
  // are reached, giving 11 and 21, and the one at 20 is next.
  master.m_album_member = {{1, 5, 1}, {2, 10, 2}, {3, 20, 3}};
  master.m_album_novel = {{1, 5, 1}, {2, 10, 2}};
  user.user_album = {};
  EXPECT_EQ(Items(DataAccess::GetMemberIncentive4Received()), "");
  user.user_album_count = {{.member = 12, .novel = 7}};
  EXPECT_EQ(Items(DataAccess::GetMemberIncentive4Received()), "11 21 ");
  EXPECT_EQ(Item(DataAccess::GetNextMemberIncentive()), 31);
  EXPECT_EQ(Item(DataAccess::GetNextStoryIncentive()), 21);
  EXPECT_EQ(DataAccess::GetStoryCount().have, 7);
  // The count of 12 decides about gifts but isn't the number shown for members, which comes from
  // the empty user_album.
  EXPECT_EQ(DataAccess::GetMemberCount().have, 0) << "shown are those whom the player has met";
}

TEST_F(Incentives, AreReceivedAtTheirThreshold) {
  // The rows are out of order on purpose of the check: sorted by threshold they give 11 at 0, 31
  // and 32 at 2, and 21 at 3. Gift 99 doesn't exist, so its row is left out everywhere, and with 3
  // read nothing is next although 5 lies ahead.
  master.m_album_novel = {{1, 2, 3}, {2, 0, 1}, {3, 3, 2}, {4, 5, 99}};
  master.m_quest = {{.quest_id = 1, .quest_category = 4},
                    {.quest_id = 2, .quest_category = 4},
                    {.quest_id = 3, .quest_category = 4},
                    {.quest_id = 4, .quest_category = 1}};
  struct Case {
    std::vector<User_Quest> read;
    int have;
    std::string received, ahead;
    int next;
  };
  const std::vector<Case> cases{{{}, 0, "11 ", "31 32 21 ", 31},
                                {{{1, 1}, {2, 0}, {4, 1}}, 1, "11 ", "31 32 21 ", 31},
                                {{{1, 1}, {2, 5}}, 2, "11 31 32 ", "21 ", 21},
                                {{{1, 1}, {2, 1}, {3, 1}}, 3, "11 31 32 21 ", "", 0}};
  for (const Case& one : cases) {
    user.user_quest = one.read;
    SCOPED_TRACE(one.have);
    EXPECT_EQ(DataAccess::GetStoryCount().have, one.have);
    EXPECT_EQ(DataAccess::GetStoryCount().total, 3);
    EXPECT_EQ(Items(DataAccess::GetStoryIncentive4Received()), one.received);
    EXPECT_EQ(Items(DataAccess::GetStoryIncentive4NoReceived()), one.ahead);
    EXPECT_EQ(Item(DataAccess::GetNextStoryIncentive()), one.next);
    EXPECT_EQ(Item(DataAccess::GetLastStoryIncentive()), 11) << "the lowest one";
  }
  master.m_album_novel = {{1, 2, 3}, {3, 3, 2}};
  // Gift 3 has two rows at the same threshold. Here the later one, 32, is returned, whereas
  // GetNextStoryIncentive gives the earlier one, 31.
  EXPECT_EQ(Item(DataAccess::GetLastStoryIncentive()), 32) << "of two as low the last one";
}

TEST_F(Incentives, CountPartnersOnceHoweverTheyWereMet) {
  // Members 10 and 20 make the total of 2. The others drop out by one trait apiece: 11 by
  // sub_attribute, 30 by category and 40 by an opening date still to come, and so meeting 11 or 30
  // adds nothing to the 1 for member 10.
  master.m_member = {
      {.member_id = 10, .sub_attribute = "N", .member_category = 1},
      {.member_id = 11, .sub_attribute = "A", .member_category = 1},
      {.member_id = 20, .sub_attribute = "N", .member_category = 1},
      {.member_id = 30, .sub_attribute = "N", .member_category = 2},
      {.member_id = 40, .sub_attribute = "N", .member_category = 1, .open_date = "2999-01-01 00:00:00"}};
  user.user_album = {{.member_id = 10, .novel_type = 1},
                     {.member_id = 11, .novel_type = 2},
                     {.member_id = 11, .novel_type = 3},
                     {.member_id = 30, .novel_type = 1}};
  const auto [have, total] = DataAccess::GetMemberCount();
  EXPECT_EQ(have, 1);
  EXPECT_EQ(total, 2);
}

TEST_F(Incentives, AreNoneWithoutTheirTables) {
  // The fixture has filled the gift table, but gifts alone don't count: a threshold row must point
  // to one that exists.
  EXPECT_FALSE(DataAccess::HasIncentives());
  EXPECT_FALSE(DataAccess::GetLastStoryIncentive());
  master.m_album_member = {{1, 5, 8}};  // of a gift that there isn't
  EXPECT_FALSE(DataAccess::HasIncentives());
  master.m_album_member = {{1, 5, 1}};
  EXPECT_TRUE(DataAccess::HasIncentives());
}

}  // namespace
