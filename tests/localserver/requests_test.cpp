/*
 * Sends requests by path to the local server and compares three things: the answer, the rows that
 * See reads straight from the databases, and the lists in memory under Game().user. Do changes the
 * rows behind the server's back to set up an old, odd or broken save, and End plays a story so
 * that there is progress to lose. Where a request has to be refused, the tests compare the whole
 * save from before and after, and count the log entries with TakeLog.
 */
#include <sstream>

#include "data/master_data_pack.h"
#include "data/user_data_pack.h"
#include "localserver/catch_up.h"
#include "localserver/local_api.h"
#include "tests/localserver/local_server_fixture.h"

using namespace Zeph;

namespace {

class RequestsTest : public LocalServerFixture {};

TEST_F(RequestsTest, APlayerBeginsOnce) {
  const json tables = Ask("user/init")["table"];
  EXPECT_EQ(tables["user_status"].size(), 1u);
  EXPECT_EQ(tables["user_status"][0]["s_name"], "詩名");
  // See joins columns with | and rows with a space, so this is one row, and the two roads below
  // are two.
  EXPECT_EQ(See("SELECT name, s_name, rank, hp, max_member_num, speech, finish_flg FROM user_status"),
            "詩名|詩名|1|10|100|よろしくお願いします|0");
  EXPECT_EQ(tables["user_tutorial"][0]["tutorial_id"], 1);
  EXPECT_EQ(See("SELECT main_member_id, round, active_flg, active_quest_id, active_step FROM user_quest_main"),
            "1|1|1|110|1 2|1|0|210|1");
  // There has to be progress before the second beginning. Otherwise a server that starts over
  // would leave the same rows, and the comparison would show nothing.
  End(1100);
  const std::string before = SeeAll();
  Ask("user/init");
  EXPECT_EQ(SeeAll(), before);
  // The memory is loaded from an empty object, so the two roads below have to come from the
  // database.
  Game().user->FromJson("{}");
  EXPECT_EQ(Ask("user/data/list")["table"]["user_quest"].size(), 2u);
  EXPECT_EQ(Game().user->user_quest_main.size(), 2u);
}

TEST_F(RequestsTest, WhoeverBeganWithAnOlderGameCatchesUp) {
  MasterDataPack& master = *Game().master;
  // The new card goes into a copy of the list, which then replaces the whole list.
  std::vector<m_Member> cards = master.m_member.Copy();
  cards.push_back({.member_id = 1000, .sub_attribute = "N"});  // no season's card, as the others are
  master.m_member = cards;
  master.m_main_member = {{.main_member_id = 1, .ending_member_id = 1000}, {.main_member_id = 2}};
  Ask("user/init");
  End(1100, {"1"});
  End(9900);
  // Makes the save look older: the second road, still 73 and the still cards go. Card 11 is
  // entered as awakened, so catching up must not give it again.
  Do("UPDATE user_status SET finish_flg = 1;"
     "INSERT INTO user_member (member_id, novel_status) VALUES (11, 2);"
     "DELETE FROM user_quest_main WHERE main_member_id = 2;"
     "DELETE FROM user_still_story WHERE still_id = 73; DELETE FROM user_still_member");
  CatchUp();
  // The lost road is back at its first quest, 210, and inactive. The other one keeps its place at
  // 120, where the story 1100 has led it.
  EXPECT_EQ(See("SELECT main_member_id, active_quest_id, active_flg, round FROM user_quest_main"),
            "1|120|1|1 2|210|0|1");
  EXPECT_EQ(See("SELECT member_id FROM user_member"), "11 20") << "who has awakened doesn't come twice";
  EXPECT_EQ(See("SELECT still_id FROM user_still_story"), "71 73 79");
  EXPECT_EQ(See("SELECT still_id FROM user_still_member"), "74");
  EXPECT_EQ(Game().user->user_quest_main.size(), 2u) << "the lists in memory follow";

  // Card 1000 belongs to the ending of road 1. With clear_num still 0 it was held back above; one
  // clear makes it due.
  Do("UPDATE user_quest_main SET clear_num = 1 WHERE main_member_id = 1");
  CatchUp();
  EXPECT_EQ(See("SELECT member_id FROM user_member"), "11 20 1000") << "his ending gives a card now";
  // Catching up has to settle: once nothing is missing, another run changes no row.
  const std::string before = SeeAll();
  CatchUp();
  EXPECT_EQ(SeeAll(), before);
}

/// Its last story is a replay for him, which brings nothing.
TEST_F(RequestsTest, ARoadThatGrewLongerStaysBehindThePlayer) {
  MasterDataPack& master = *Game().master;
  master.m_still_novel = {{.still_novel_id = 1, .stage_id = 9020, .still_id = 71},
                          {.still_novel_id = 2, .stage_id = 9110, .still_id = 72},
                          {.still_novel_id = 3, .stage_id = 9210, .still_id = 74}};
  // Each case gives the player one card and names the album rows and stills that follow, a road
  // being member:type:quest. Status 3 of card 11 puts road 11:2 at 911 and adds still 72; status 5
  // puts 11:3 at 922 and adds 74 instead.
  const struct {
    int memberId, status;
    const char *roads, *stills;
  } cases[] = {{10, 1, "10:1:901 11:2:0 11:3:0", ""},
               {11, 2, "10:1:902 11:2:0 11:3:0", "71"},
               {11, 4, "10:1:902 11:2:0 11:3:0", "71"},
               {11, 3, "10:1:902 11:2:911 11:3:0", "71 72"},
               {11, 5, "10:1:902 11:2:0 11:3:922", "71 74"}};
  Ask("user/init");
  for (const auto& [memberId, status, roads, stills] : cases) {
    // Every case starts from the same three roads, else one would build on the progress of the
    // last.
    Do("DELETE FROM user_member; DELETE FROM user_still_member; DELETE FROM user_album;"
       "INSERT INTO user_album (member_id, novel_type, quest_id) VALUES (10, 1, 901), (11, 2, 0), (11, 3, 0);"
       "INSERT INTO user_member (member_id, novel_status) VALUES (" +
       std::to_string(memberId) + ", " + std::to_string(status) + ")");
    CatchUp();
    EXPECT_EQ(See("SELECT member_id || ':' || novel_type || ':' || quest_id FROM user_album WHERE member_id < 12"),
              roads)
        << status;
    EXPECT_EQ(See("SELECT still_id FROM user_still_member"), stills) << status;
  }
}

/// An update has dropped it, or somebody plays an older game again.
TEST_F(RequestsTest, ACardThatThisGameLacksWaitsForOneThatHasIt) {
  // Card 999 is kept out of the answer and the memory but stays stored. Deleting it would take it
  // from the player for good.
  Ask("user/init");
  Do("INSERT INTO user_member (member_id, novel_status) VALUES (10, 1), (999, 1)");
  EXPECT_EQ(Ask("user/data/list")["table"]["user_member"].size(), 1u);
  EXPECT_EQ(Game().user->user_member.size(), 1u);
  EXPECT_EQ(See("SELECT member_id FROM user_member"), "10 999");
}

/// A table that somebody has forgotten to name would stay empty from then on.
TEST_F(RequestsTest, AllThatIsStoredIsThereAgainAfterARestart) {
  // The names come from the schema itself, so a new table is tested without a change here. Only
  // the main database is asked; the history's tables are not among them.
  std::istringstream tables(See("SELECT name FROM main.sqlite_master WHERE type = 'table' AND name LIKE 'user_%'"));
  int found = 0;
  for (std::string table; tables >> table; ++found) {
    Do("DELETE FROM " + table + "; INSERT INTO " + table + " DEFAULT VALUES");
    // By default the row would name a card that the game lacks, which is left out of the answer.
    if (table == "user_member") Do("UPDATE user_member SET member_id = 10");
    Game().user->FromJson("{}");
    EXPECT_EQ(Ask("user/data/list")["table"][table].size(), 1u) << table;
  }
  // Without this the test would also pass if the query found no table.
  EXPECT_GT(found, 10);
}

TEST_F(RequestsTest, WhoCannotBeCountedIsNotNew) {
  Ask("user/init");
  End(1100);
  // Now the count of players fails. Taking that for zero would write a new beginning over the
  // progress.
  Do("ALTER TABLE user_status RENAME TO lost");
  const std::string progress = See("SELECT * FROM user_quest_main");
  EXPECT_EQ(Ask("user/init"), "failed");
  EXPECT_EQ(See("SELECT * FROM user_quest_main"), progress);
  EXPECT_EQ(TakeLog().size(), 1u);
}

TEST_F(RequestsTest, ANameIsKeptAsItWasTyped) {
  Ask("user/init");
  // Quotes, a semicolon and a comment sign would break a statement into which the name is pasted
  // as text.
  const std::string name = "標';--\"";
  EXPECT_EQ(Ask("user/profile", {{"s_name", name}})["table"]["user_status"][0]["s_name"], name);
  EXPECT_EQ(Ask("user/profile")["table"]["user_status"][0]["s_name"], name);

  // Nobody can have typed these: the field has room for six units.
  for (const std::string& tooLong : {std::string(100'000, 'a'), std::string("あいうえお𠮷")}) {
    // The kana take one UTF-16 unit each and 𠮷 takes two: 5 + 2 = 7, though there are only six
    // characters.
    EXPECT_EQ(Ask("user/profile", {{"s_name", tooLong}}), "failed");
    EXPECT_EQ(Ask("tutorial/save", {{"tutorial_id", 10}, {"user_name", tooLong}}), "failed");
  }
  EXPECT_EQ(See("SELECT s_name FROM user_status"), name);
  // The refused name holds back the step that came with it, so the tutorial stays at 1.
  EXPECT_EQ(See("SELECT tutorial_id FROM user_tutorial"), "1");
  EXPECT_EQ(TakeLog().size(), 4u);
}

TEST_F(RequestsTest, SaysWhatAStageNeeds) {
  package.Write("data/resource/sys_version_resource_novel.json",
                R"({"list": [{"novel_id": 7, "category": 2, "storage": "voice", "name": "a"}, {"novel_id": 8}]})");
  // The stage goes in as text and comes back as a number.
  EXPECT_EQ(Ask("quest/novel/resource", {{"stage_id", "1100"}}), R"({"stage_id": 1100,
                            "resources": [{"novel_id": 7, "category": 2, "storage": "voice", "name": "a"}]})"_json);
  EXPECT_EQ(Ask("quest/novel/resource"), R"({"resources": null})"_json);
}

TEST_F(RequestsTest, TheCallbackComesWhenAllIsStored) {
  Ask("user/init");
  ConnectContainer request("quest/novel/end");
  request.argParams["stage_id"] = 1100;
  std::string seen;
  // The callback sends a request of its own while the first is still being answered. It must
  // already find both quests, and its later exception may undo neither the story nor the name, but
  // ends as one log entry.
  Game().AccessRequest(request, [&](const Answer&) {
    Ask("user/profile", {{"s_name", "刻"}});
    seen = See("SELECT quest_id FROM user_quest");
    throw std::runtime_error("a careless caller");
  });
  EXPECT_EQ(seen, "110 120");
  EXPECT_EQ(See("SELECT quest_id FROM user_quest"), "110 120");
  EXPECT_EQ(See("SELECT s_name FROM user_status"), "刻");
  EXPECT_EQ(TakeLog().size(), 1u);
}

TEST_F(RequestsTest, TheTutorialBringsANameAPartnerAndPictures) {
  Ask("user/init");
  // Saves a step, checks by a separate request that it was stored, and gives the step that the
  // server names next.
  const auto save = [this](int step, json args = json::object()) {
    args["tutorial_id"] = step;
    Ask("tutorial/save", args);
    const json now = Ask("tutorial/load");
    EXPECT_EQ(now["now_tutorial_id"], step);
    return now["next_tutorial_id"].get<int>();
  };
  EXPECT_EQ(Ask("tutorial/load"), R"({"now_tutorial_id": 1, "next_tutorial_id": 10, "next_dl_point": 65535})"_json);
  EXPECT_EQ(save(10, {{"user_name", "澪'"}}), 31);
  EXPECT_EQ(save(31, {{"member_id", 1}}), 100);
  EXPECT_EQ(See("SELECT quest_id, clear_num FROM user_quest"), "110|1");
  EXPECT_EQ(See("SELECT active_quest_id FROM user_quest_main WHERE active_flg = 1"), "120");
  EXPECT_EQ(save(10, {{"member_id", 2}}), 31);  // one may go back, but not choose again
  EXPECT_EQ(save(5), 0);
  EXPECT_EQ(save(100), -1);
  // Member 1 is still chosen, although step 10 was sent again with member 2.
  EXPECT_EQ(
      See("SELECT input_user_name_flg, select_main_member_id, finish_date LIKE '2%-%-% %:%:%' FROM user_tutorial"),
      "1|1|1");
  EXPECT_EQ(See("SELECT s_name, name, finish_flg FROM user_status"), "澪'|詩名|1");
  EXPECT_EQ(See("SELECT still_id FROM user_still_story"), "79");
}

TEST_F(RequestsTest, ARefusedTutorialStepChangesNothing) {
  Ask("user/init");
  // In the first case the name is good and only the member is wrong, so storing the one before
  // checking the other would show in the comparison.
  const struct {
    int isFinished;
    json args;
    const char* reason;
  } cases[] = {
      {0, {{"tutorial_id", 31}, {"user_name", "澪"}, {"member_id", 9}}, "存在しない初期メンバーが選択されました"},
      {1, {{"tutorial_id", 10}, {"user_name", "澪"}}, "チュートリアルを既に突破してます"}};
  for (const auto& [isFinished, args, reason] : cases) {
    SCOPED_TRACE(reason);
    Do("UPDATE user_status SET finish_flg = " + std::to_string(isFinished));
    const std::string before = SeeAll(), memory = Game().user->ToJson().dump();
    EXPECT_EQ(Ask("tutorial/save", args), "failed");
    EXPECT_EQ(SeeAll(), before);
    EXPECT_EQ(Game().user->ToJson().dump(), memory);
    EXPECT_EQ(TakeLog().size(), 1u);
    Run(0.5);
    EXPECT_EQ(Message(), reason);
    EXPECT_TRUE(DialogManager::Instance()->StackDialog().empty()) << "he is told once";
    Press("OK");
    Run(1);
    EXPECT_EQ(Loaded(), "Title");
  }
}

TEST_F(RequestsTest, ANewBeginningLeavesNothing) {
  Ask("user/init");
  End(1100, {"1"});
  LocalAPI::UserReset();
  // SeeAll prints rows with | between their columns, so without one there is no row left.
  EXPECT_EQ(SeeAll().find('|'), std::string::npos);
  EXPECT_EQ(Ask("user/init")["table"]["user_quest_main"].size(), 2u);
}

}  // namespace
