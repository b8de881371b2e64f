/*
 * Checks the stories that belong to a partner's card: episodes read in order, the awakening that
 * turns card 10 into 11, and the two routes after it. The constructor gives the player card 10,
 * and the tests pass its user_member_id, 1, to End so that the reading counts for her. The last
 * tests cover how cards are added and deleted, and which of them are on duty in each season.
 */
#include "core/date_time.h"
#include "core/utility_date_time.h"
#include "data/user_data_pack.h"
#include "devtools/controller_user_member.h"
#include "localserver/model_user_member.h"
#include "tests/localserver/local_server_fixture.h"
#include "tests/support/notes.h"

using namespace Zeph;

namespace {

class PartnerStoryTest : public LocalServerFixture {
 protected:
  // The player has to exist before a card can be added. As the first one it gets user_member_id 1.
  PartnerStoryTest() {
    Ask("user/init");
    ControllerUserMember().AddUserMember(10);
  }
  static std::string Partner() {
    return See("SELECT member_id, quest_id, novel_status, law_param, chaos_param FROM user_member");
  }
};

TEST_F(PartnerStoryTest, TheChoicesDecideHowSheAwakens) {
  struct Case {
    const char *first, *last, *partner;
  };
  // The partner reads member|quest|status|law|chaos. Choices 1 and 2 give law 3 and chaos 1, hence
  // status 2; choices 2 and 1 give law 1 and chaos 4, hence 4. A tie, as with 0 and 0, goes to 2.
  const Case cases[] = {
      {"1", "2", "11|0|2|3|1"},
      {"2", "1", "11|0|4|1|4"},
      {"0", "2", "11|0|4|0|1"},  // those of the last episode count, too
      {"0", "0", "11|0|2|0|0"},
  };
  for (const Case& now : cases) {
    // The last case has awakened her, so she is put back to card 10 with nothing read or gathered.
    Do("UPDATE user_member SET member_id = 10, novel_status = 1, quest_id = 0, law_param = 0, chaos_param = 0");
    End(9010, {now.first}, 1);
    End(9020, {now.last}, 1);
    EXPECT_EQ(Partner(), now.partner);
    EXPECT_EQ(Game().user->user_member.front().member_id, 11);
  }
}

TEST_F(PartnerStoryTest, GoesThroughBothRoutes) {
  const auto read = [this](int stageId) {
    End(stageId, {}, 1);
    return See("SELECT member_id, quest_id, novel_status FROM user_member");
  };
  EXPECT_EQ(read(9020), "10|0|1");  // not yet
  EXPECT_EQ(read(9010), "10|901|1");
  EXPECT_EQ(read(9010), "10|901|1");
  EXPECT_EQ(read(9020), "11|0|2");
  EXPECT_EQ(read(9210), "11|0|2");  // the other route is closed
  // Finishing the open route, 911, raises the status to 3, which opens the other one.
  EXPECT_EQ(read(9110), "11|0|3");
  EXPECT_EQ(read(9210), "11|921|3");
  EXPECT_EQ(NotesOf([&] { EXPECT_EQ(read(9220), "11|922|3"); }), "既にルートを解放済みです\n");
  EXPECT_EQ(read(9210), "11|922|3");  // reading it again throws nobody back
  EXPECT_EQ(See("SELECT member_id, novel_type, quest_id FROM user_album"), "10|1|902 11|2|911 11|3|922");
  // 9010 and 9020 were sent twice and 9210 three times, yet each quest counts 1: a reading out of
  // turn or a repeated one adds nothing.
  EXPECT_EQ(See("SELECT quest_id, clear_num FROM user_quest"), "901|1 902|1 911|1 921|1 922|1");
}

TEST_F(PartnerStoryTest, IsReadAgain) {
  const json args = {{"stage_id", 9010}, {"user_member_id", 1}};
  End(9010, {"2"}, 1);
  json answer = Ask("quest/novel/history", args);
  EXPECT_EQ(answer["selection"], "[[2]]"_json);
  EXPECT_EQ(answer["master_data"][0]["param_2"], 4);
  End(9020, {}, 1);
  // Awakening has made her card 11, and the choices made as card 10 are no longer told.
  EXPECT_TRUE(Ask("quest/novel/history", args)["selection"].is_null());
}

TEST_F(PartnerStoryTest, AStoryOfSeveralPartnersCountsForNobody) {
  // Quest 990 has no row in m_quest_member and no user_member_id is sent, so the quest and its
  // still are stored while her card stays as it was.
  End(9900);
  EXPECT_EQ(See("SELECT quest_id, clear_num FROM user_quest"), "990|1");
  EXPECT_EQ(See("SELECT still_id FROM user_still_member"), "74");
  EXPECT_EQ(Partner(), "10|0|1|0|0");
}

TEST_F(PartnerStoryTest, NobodyJoinsTwice) {
  ControllerUserMember().AddUserMembers({10, 20, 20});
  EXPECT_EQ(See("SELECT member_id FROM user_member"), "10 20");
  Do("UPDATE user_member SET member_id = 11 WHERE member_id = 10");
  // Card 11 is what 10 becomes, so owning it keeps 10 from joining again.
  ControllerUserMember().AddUserMember(10);
  EXPECT_EQ(See("SELECT member_id FROM user_member"), "11 20");
  EXPECT_EQ(Game().user->user_member.size(), 2u);
  ControllerUserMember().DeleteAllUserMembers();
  EXPECT_EQ(See("SELECT * FROM user_member") + See("SELECT * FROM user_album"), "");
}

TEST_F(PartnerStoryTest, EachPartnerIsOnDutyOnceAndDressedForTheSeason) {
  // Summer, winter, a first ending; a newer game has brought a partner, and one more card for the summer.
  const Rows<User_Member> cards{
      {.user_member_id = 1, .member_id = 10103010}, {.user_member_id = 2, .member_id = 10105011},
      {.user_member_id = 4, .member_id = 10103030}, {.user_member_id = 5, .member_id = 10105030},
      {.user_member_id = 7, .member_id = 10105000}, {.user_member_id = 8, .member_id = 10104010},
      {.user_member_id = 9, .member_id = 10103020}, {.user_member_id = 10, .member_id = 10104030}};
  // Places are compared in order, and the fifth, left out here, is 0. Card 7 serves in both
  // seasons, card 9 in neither.
  const std::array<uint64_t, 5> summer{1, 2, 8, 7}, winter{4, 5, 10, 7};
  const std::pair<const char*, std::array<uint64_t, 5>> cases[] = {{"2026-10-31 23:59:59", summer},
                                                                   {"2026-11-01", winter},
                                                                   {"2027-04-30 23:59:59", winter},
                                                                   {"2027-05-01", summer}};
  for (const auto& [day, places] : cases) {
    // Shifts the server's clock so that it shows the day of the case. Winter runs from 1 November
    // to the end of April, and the cases stand on both sides of each change.
    UtilityDateTime::serverDateDiff = *ReadDate(day) - DeviceNow();
    EXPECT_EQ(ModelUserMember::OnDuty(cards).user_member_id_pos, places) << day;
  }
  // The shift is static and would outlast this test. EXPECT_EQ goes on after a mismatch, so this
  // line is reached even then.
  UtilityDateTime::serverDateDiff = {};
}

}  // namespace
