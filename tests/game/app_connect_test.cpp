#include "game/app_connect.h"

#include <gtest/gtest.h>

#include "core/settings/util_player_prefs.h"
#include "data/user_data_pack.h"
#include "data/user_info.h"
#include "engine/store/json.h"
#include "net/common.h"
#include "net/version_check.h"
#include "tests/localserver/local_server_fixture.h"

using namespace Zeph;

namespace {

TEST(VersionCheckTest, VersionsCompareNumberByNumber) {
  struct Pair {
    const char* version;
    const char* other;
    bool isOlder;
  };
  const Pair pairs[] = {
      {"1.9.9", "1.10.0", true},  {"1.10.0", "1.9.9", false}, {"1.10.0", "2.0.0", true},
      {"2.0.0", "1.10.0", false}, {"1.0.0", "1.0.0", false},  {"1.0.0", "", false},
      {"1.0.0", "2.0", false},    {"1.0.0", "2.x.0", false},  {"1.0.0", "1.0.0.9", false},
      {"", "1.0.0", false},
  };
  for (const auto& [version, other, isOlder] : pairs) {
    EXPECT_EQ(VersionCheck::IsOlder(version, other), isOlder) << version << " " << other;
  }
  EXPECT_EQ(VersionCheck::ConvertCompareInteger("1.10.0.5"), 1100);
  EXPECT_EQ(VersionCheck::ConvertCompareInteger("2.0"), 0);
  EXPECT_EQ(VersionCheck::ConvertCompareInteger("a.b.c"), 0);
}

TEST(CommonTest, AnAnswerChangesWhatItMentions) {
  Common common;
  common.status.msg = "before";
  common.Overwrite({{"status", {{"code", 200}}}, {"maintenance", {{"friend", 1}}}, {"new", 1}});
  EXPECT_EQ(common.status.code, 200);
  EXPECT_EQ(common.status.msg, "before");
  EXPECT_EQ(common.maintenance.friends, 1);
  common.badge.box = 3;
  for (const char* answer : {R"({"badge": null, "system": null, "status": null, "maintenance": null})",
                             R"({"badge": {"box": null}, "maintenance": {"friend": null}})", "null"}) {
    common.Overwrite(nlohmann::json::parse(answer));
    EXPECT_EQ(common.badge.box + common.status.code + common.maintenance.friends, 204) << answer;
  }
  EXPECT_ANY_THROW(common.Overwrite({{"badge", 5}}));
  EXPECT_ANY_THROW(common.Overwrite({{"status", {{"code", 500}}}, {"system", {{"retry", "often"}}}}));
  EXPECT_EQ(common.status.code, 200);
}

class AppConnectTest : public LocalServerFixture {
 protected:
  AppConnectTest() { AppConnect::UserInit({}, {}); }

  /// The stage that begins when the player asks for one.
  static int Played(int asked) {
    int stage = 0;
    AppConnect::NovelStartRequest(asked, 0, false,
                                  [&](const Answer& answer) { stage = AnswerAs<json>(answer).at("stage_id"); }, {});
    return stage;
  }
  static void Stand(const std::string& columns) {
    Do("UPDATE user_quest_main SET " + columns + " WHERE main_member_id = 1");
    AppConnect::UserInit({}, {});
  }
};

TEST_F(AppConnectTest, TheWayChoosesTheEndOfTheMainStoryOnly) {
  EXPECT_EQ(Played(1100), 1100);  // a quest of one stage
  Stand("active_quest_id = 130, likeability = 29, happy_key = 9");
  EXPECT_EQ(Played(1313), 1311);
  Stand("likeability = 30, happy_key = 1");
  EXPECT_EQ(Played(1311), 1312);
  Stand("happy_key = 2");
  EXPECT_EQ(Played(1311), 1313);
  EXPECT_EQ(Played(9010), 9010);  // a partner's own story, while the main one is at its end
}

TEST_F(AppConnectTest, AStoryThatHasNotBegunBegins) {
  Stand("active_quest_id = 0");
  EXPECT_EQ(Played(1100), 1100);
  EXPECT_EQ(GetActiveUserQuest(*Game().user)->active_quest_id, 110);

  // A full phone keeps nobody from reading.
  Stand("active_quest_id = 0");
  Do("CREATE TRIGGER full BEFORE UPDATE ON user_quest_main BEGIN SELECT RAISE(ABORT, 'no room'); END");
  EXPECT_EQ(Played(1100), 1100);
  EXPECT_EQ(TakeLog().size(), 1u);
}

TEST_F(AppConnectTest, APlayerComesAnew) {
  Game().userInfo->authToken = "old";
  UtilPlayerPrefs::SetString("network_time", "2027-01-01 00:00:00");
  Game().user->user_status = {};
  int answers = 0;
  AppConnect::UserInit([&](const Answer&) { ++answers; }, {});
  EXPECT_EQ(answers, 1);
  EXPECT_EQ(Game().userInfo->authToken, "");
  EXPECT_FALSE(UtilPlayerPrefs::IsEnable("network_time"));
  EXPECT_TRUE(Game().userInfo->UserStatus());
}

}  // namespace
