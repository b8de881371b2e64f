/*
 * Checks how the game's tables are filled: the player's from a server answer, the master tables
 * from the package or a CSV file. A table can be missing or present but empty, and using it as a
 * bool tells the two apart. An answer or a CSV that can't be used has to leave the earlier rows in
 * place. The package tests put their files first, then start loading and let the game run on,
 * because the reading ends in later frames.
 */
#include "data/master_data_pack.h"
#include "data/user_data_pack.h"
#include "data/user_info.h"
#include "engine/scene/scene.h"
#include "engine/store/json.h"
#include "engine/store/whole_file.h"
#include "game/game_manager.h"
#include "net/cache/resource_data_pack.h"
#include "tests/net/request_fixture.h"
#include "tests/support/running_app.h"
#include "tests/support/temporary_folder.h"

using namespace Zeph;

namespace {

using nlohmann::json;

using UserDataPackTest = RunningApp;

TEST_F(UserDataPackTest, TakesAnAnswersTablesAsAWhole) {
  UserDataPack user;
  user.user_quest = {{.quest_id = 10, .clear_num = 2}};
  user.user_select_member.select_member_id = 5;
  // This copy must keep its row after the answer, so new rows replace the old ones and don't
  // change them in place.
  const Rows<User_Quest> before = user.user_quest;

  // The ids are 2^64 - 1 and 2^53 + 1. A double can't hold either exactly, so they must stay whole
  // numbers all the way in and out.
  user.FromJson(R"({"user_member": [{"user_member_id": 18446744073709551615, "member_id": 20112010}, {}],
                    "user_member_deck": [{"user_member_id_pos2": 9007199254740993}], "user_unknown": [{"a": 1}]})");
  // The answer doesn't name user_quest, yet the table ends up present and empty rather than
  // keeping its old row.
  EXPECT_TRUE(user.user_quest);
  EXPECT_TRUE(user.user_quest.empty());
  EXPECT_EQ(before.size(), 1u);
  EXPECT_EQ(user.user_select_member.select_member_id, 0);
  EXPECT_EQ(user.user_member.size(), 2u);

  const json table = user.ToJson().at("table");
  EXPECT_EQ(table.size(), 30u);
  EXPECT_EQ(table["user_quest"], json::array());
  EXPECT_EQ(table["user_select_member"], json({{"select_member_id", 0}}));
  EXPECT_EQ(table["user_member"][0]["user_member_id"], 18446744073709551615u);
  EXPECT_EQ(table["user_member_deck"][0]["user_member_id_pos2"], 9007199254740993u);

  // The user_member part could be taken, but the text in tutorial_id spoils the answer as a whole,
  // so user_member must stay as it was too.
  EXPECT_ANY_THROW(user.FromJson(R"({"user_member": [], "user_tutorial": [{"tutorial_id": "first"}]})"));
  EXPECT_EQ(user.ToJson().at("table"), table);
}

/// The game with master tables of a test's own.
class MasterDataPackTest : public RequestFixture {
 protected:
  void Put(const std::string& table, const json& rows) {
    package.Put(MasterTables::FileName(table), SmallPackage::FileType::DATA, json{{table, rows}}.dump(), true);
  }
  MasterDataPack& Master() { return *Game().master; }
  /// The game is as at its start, when no table was read.
  void Load() {
    Game().master->isMasterLoadComplete = false;
    for (const auto& table : Master().Tables()) table.rows = {};
    Game().StartRoutine(Master().LoadLocalMasterAndroid());
  }
};

TEST_F(MasterDataPackTest, ReadsTheShippedTablesAndAsksAboutOneThatIsMissing) {
  // The first startCount tables are the ones read at the start, so each gets at least an empty
  // file; the lines below overwrite some of them.
  for (size_t i = 0; i < Master().startCount; ++i) Put(Master().Tables()[i].name, json::array());
  Put("m_quest_main", {{{"quest_id", 0}}, {{"quest_id", 15}}, {{"quest_id", 20}}, {{"quest_id", -10}}});
  Put("m_quest_stage", {{{"stage_id", 1}, {"stage_category", 20}}, {{"stage_id", 2}}});
  Put("m_quest", {{{"name", "m_quest"}}});
  // A string where rows belong: the file is there but can't be used, so loading stops with a
  // dialog that offers a retry.
  Put("m_still", "broken");
  ResourceDataPack::Reset();
  Load();
  Run(3);
  EXPECT_FALSE(Game().master->isMasterLoadComplete);
  EXPECT_EQ(Title(), "ファイルエラー");
  EXPECT_EQ(TakeLog(), std::vector<std::string>{"m_still: there are no rows of m_still"});
  EXPECT_EQ(Master().m_quest_main.size(), 3u);
  EXPECT_EQ(Master().m_quest_stage.size(), 1u);
  EXPECT_EQ(Master().m_quest.front().name, "m_quest");
  EXPECT_FALSE(Master().m_story_relation);

  // The retry finds usable rows and finishes. m_item stays unread, because it isn't among the
  // tables of the start.
  Put("m_still", {{{"still_id", 7}}});
  Press("リトライ");
  Run(1);
  EXPECT_TRUE(Game().master->isMasterLoadComplete);
  EXPECT_EQ(Master().m_still.front().still_id, 7);
  EXPECT_FALSE(Master().m_item);
}

TEST_F(MasterDataPackTest, HandsOverATableAsItShipsOrAPlainOne) {
  package.Put(MasterTables::FileName("m_quest"), SmallPackage::FileType::DATA, std::string("{\"a\": 1}\0\0", 10),
              true);
  package.Write("data/master/m_quest.json", " {\"b\": 2}\n");
  // The first round reads the packaged table, whose text ends in two zero bytes, the second the
  // plain file with blanks around it; both arrive stripped.
  for (const bool isCrypt : {true, false}) {
    MasterDataPack::LoadMasterTableAndroid("m_quest", isCrypt,
                                           [this](const std::string& text) { noted.push_back(text); });
    Run(0.5);
  }
  EXPECT_EQ(Heard(), (std::vector<std::string>{"{\"a\": 1}", "{\"b\": 2}"}));
}

TEST_F(MasterDataPackTest, KeepsItsRowsWhenNoNewOnesCome) {
  const Rows<m_Main_Member> before = Master().m_main_member;
  Master().CreateJsonMasterData();
  Run(3);
  EXPECT_EQ(Master().m_main_member.size(), before.size());
  EXPECT_EQ(Game().RequestCount(), 0);
}

TEST_F(MasterDataPackTest, TakesAnyTableFromAFile) {
  const TemporaryFolder folder;
  const auto read = [&](const std::string& table, const std::string& text) {
    ASSERT_TRUE(WriteWhole(folder.path / "rows.csv", text));
    Master().ReadCsvFile(table, folder.path / "rows.csv");
  };
  read("m_item", "item_id,name\n14,鍵\n");
  EXPECT_EQ(Master().m_item.front().name, "鍵");
  read("m_quest_main", "quest_id\n10\n15\n");
  EXPECT_EQ(Master().m_quest_main.size(), 1u);
  // A column that the row type lacks throws, and the rows read before stay.
  EXPECT_THROW(read("m_item", "item_id,age\n14,3\n"), std::runtime_error);
  EXPECT_EQ(Master().m_item.front().name, "鍵");
}

TEST_F(RunningGame, BeginsWithItsTablesAndAPlayer) {
  Open("Home");
  const GameManager& game = *GameManager::Instance();
  while (!game.master->isMasterLoadComplete) Frames(1);
  const auto& tables = game.master->Tables();
  for (size_t i = 0; i < tables.size(); ++i) {
    // Exactly the first startCount tables are present by now; the later ones must be unread, not
    // merely empty.
    EXPECT_EQ(bool(tables[i].rows), i < game.master->startCount) << tables[i].name;
  }
  EXPECT_FALSE(game.userInfo->IsTutorial());
  for (const User_Member& partner : game.user->user_member) {
    EXPECT_TRUE(game.master->m_member.Find(&m_Member::member_id, partner.member_id)) << partner.member_id;
  }
  const auto story = GetActiveUserQuest(*game.user);
  ASSERT_TRUE(story);
  EXPECT_TRUE(game.master->m_quest_main.Find(&m_Quest_Main::quest_id, story->active_quest_id));
}

}  // namespace
