/*
 * Sets up a small game world in which tests talk to the local server and look at what it stored.
 * Constructing the fixture makes empty databases inside the test's package, deletes the player's
 * files from the persistent cache, puts a new UserDataPack in place and fills the master tables
 * with a few stories. Do and See then run SQL on the database that the server works with. The
 * stage, quest and question ids used by the tests are those of the rows written here.
 */
#include "tests/localserver/local_server_fixture.h"

#include <fstream>
#include <iterator>

#include "data/master_data_pack.h"
#include "data/records/sql.h"
#include "data/user_data_pack.h"
#include "localserver/local_database.h"
#include "net/cache/util_file.h"
#include "tests/support/source_folder.h"

using namespace Zeph;

namespace fs = std::filesystem;

namespace {

/// Two partners with main stories. The first one's has a choice, a place where it leads on, and three endings; her
/// card 10 becomes 11 when she awakens.
void Tell(MasterDataPack& master) {
  // Assigning replaces the whole table, so a test may cut or lengthen one of these and the next
  // fixture starts from the same rows again.
  master.m_member = {{.member_id = 10, .sub_attribute = "N"},
                     {.member_id = 11, .sub_attribute = "A"},
                     {.member_id = 20, .sub_attribute = "N"}};
  // happy_key is how many keys the happy ending takes. ending_member_id is the card that joins at
  // a first ending, so partner 1's story brings card 20 and partner 2's brings card 10.
  master.m_main_member = {{.main_member_id = 1, .member_id = 10, .happy_key = 2, .ending_member_id = 20},
                          {.main_member_id = 2, .member_id = 20, .happy_key = 1, .ending_member_id = 10}};
  master.m_quest = {{.quest_id = 110, .quest_category = 1}, {.quest_id = 120, .quest_category = 1},
                    {.quest_id = 130, .quest_category = 1}, {.quest_id = 210, .quest_category = 1},
                    {.quest_id = 901, .quest_category = 4}, {.quest_id = 902, .quest_category = 4},
                    {.quest_id = 911, .quest_category = 4}, {.quest_id = 921, .quest_category = 4},
                    {.quest_id = 922, .quest_category = 4}, {.quest_id = 990, .quest_category = 5}};
  // The order counts: a test picks quest 130 as element 2 of this table.
  master.m_quest_main = {{.quest_id = 110, .main_member_id = 1},
                         {.quest_id = 120, .main_member_id = 1},
                         {.quest_id = 130, .main_member_id = 1, .ending_flg = 1},
                         {.quest_id = 210, .main_member_id = 2}};
  master.m_quest_member = {{.quest_id = 901, .member_id = 10, .novel_type = 1},
                           {.quest_id = 902, .member_id = 10, .novel_type = 1},
                           {.quest_id = 911, .member_id = 11, .novel_type = 2},
                           {.quest_id = 921, .member_id = 11, .novel_type = 3},
                           {.quest_id = 922, .member_id = 11, .novel_type = 3}};
  // Quest 130 has a stage for each ending: 1311 bad, 1312 normal, 1313 happy. Likeability and keys
  // pick among them, whichever one is sent as read.
  master.m_quest_stage = {{.stage_id = 1100, .quest_id = 110, .stage_category = 10, .novel_id = 7},
                          {.stage_id = 1200, .quest_id = 120, .stage_category = 10},
                          {.stage_id = 1311, .quest_id = 130, .stage_category = 11},
                          {.stage_id = 1312, .quest_id = 130, .stage_category = 12},
                          {.stage_id = 1313, .quest_id = 130, .stage_category = 13},
                          {.stage_id = 2100, .quest_id = 210, .stage_category = 14},
                          {.stage_id = 9010, .quest_id = 901, .stage_category = 10},
                          {.stage_id = 9020, .quest_id = 902, .stage_category = 10},
                          {.stage_id = 9110, .quest_id = 911, .stage_category = 10},
                          {.stage_id = 9210, .quest_id = 921, .stage_category = 10},
                          {.stage_id = 9220, .quest_id = 922, .stage_category = 10},
                          {.stage_id = 9900, .quest_id = 990, .stage_category = 10}};
  // Fields ending in a number belong to that choice: at 502, choice 1 gives 95 likeability and a
  // key, choice 4 gives 7.
  master.m_novel_select_main = {
      {.novel_select_id = 501,
       .stage_id = 1100,
       .likeability_num_1 = 20,
       .likeability_num_2 = -50,
       .happy_key_2 = 3},
      {.novel_select_id = 502, .stage_id = 1100, .likeability_num_1 = 95, .happy_key_1 = 1, .likeability_num_4 = 7},
      {.novel_select_id = 511, .stage_id = 1200, .likeability_num_1 = 1}};
  // Choice 1 adds to law_param and choice 2 to chaos_param: 3 or 4 at question 601, 1 or 1 at 611.
  master.m_novel_select_member = {{.novel_select_id = 601,
                                   .stage_id = 9010,
                                   .param_category_1 = "L",
                                   .param_1 = 3,
                                   .param_category_2 = "C",
                                   .param_2 = 4},
                                  {.novel_select_id = 611,
                                   .stage_id = 9020,
                                   .param_category_1 = "L",
                                   .param_1 = 1,
                                   .param_category_2 = "C",
                                   .param_2 = 1}};
  // Leads to the question of stage 1200 after choice 2 at 501; after choice 1 that question is
  // passed over.
  master.m_novel_jump = {{.novel_jump_id = 1, .novel_select_id = 501, .selection = 2, .stage_id = 1200}};
  master.m_still = {{.still_id = 71}, {.still_id = 72}, {.still_id = 73}, {.still_id = 79, .search_member_id = 99}};
  // Still 72 is bound to choice 1 at 501, while 71 and 73 come with the end of the stage whatever
  // was chosen.
  master.m_still_novel = {
      {.still_novel_id = 1, .stage_id = 1100, .still_id = 71},
      {.still_novel_id = 2, .stage_id = 1100, .novel_select_id = 501, .selection = 1, .still_id = 72},
      {.still_novel_id = 3, .stage_id = 1100, .still_id = 73},
      {.still_novel_id = 4, .stage_id = 9900, .still_id = 74}};
  master.m_tutorial = {{.tutorial_id = 1, .order_no = 1},
                       {.tutorial_id = 10, .order_no = 2},
                       {.tutorial_id = 31, .order_no = 3},
                       {.tutorial_id = 100, .order_no = 4, .end_flg = 1}};
}

}  // namespace

void MakeDatabases(const fs::path& folder) {
  // SQLite makes a missing file but not a missing folder.
  fs::create_directories(folder);
  std::ifstream schema(SourceFolder() / "content/tables/schema.sql");
  SqliteDatabase made(SqliteDatabase::FilesIn(folder), SqliteDatabase::Missing::IsMade);
  made.ExecuteScript({std::istreambuf_iterator<char>(schema), {}});
  made.ExecuteScript(
      "PRAGMA main.user_version = 8; PRAGMA zeph_history.user_version = 8; PRAGMA zeph_user_common.user_version = "
      "8");
}

LocalServerFixture::LocalServerFixture() {
  // Has to come before MakeDatabases, whose folder lies inside the one removed here.
  fs::remove_all(package.folder.path / "databases");  // those of the real package
  MakeDatabases(package.folder.path / "databases/new");
  // Otherwise the player of an earlier test would still be there. fs::remove doesn't throw when a
  // file is missing.
  for (const fs::path& file : LocalDatabase::FilesIn(UtilFile::LocalPersistentCachePath())) fs::remove(file);
  Game().user = std::make_unique<UserDataPack>();
  Tell(*Game().master);
}

void LocalServerFixture::Do(const std::string& sql) { LocalDatabase::Open()->ExecuteScript(sql); }

std::string LocalServerFixture::See(const std::string& sql) {
  std::string rows;
  LocalDatabase::Open()->ExecuteQuery(sql, {}, [&](const SqlRow& row) {
    // Rows (1, 2) and (1, 3) grow as "1", "1|2", "1|2 1", "1|2 1|3": the blank goes before each
    // row but the first. Finding no rows gives "".
    for (int i = 0; i < row.ColumnCount(); ++i) rows += (i > 0 ? "|" : rows.empty() ? "" : " ") + row.Text(i);
  });
  return rows;
}

std::string LocalServerFixture::SeeAll() {
  std::string all;
  // Tests compare this text before and after a request, so a change in a table that isn't listed
  // goes unnoticed.
  for (const char* table :
       {"user_member", "user_album", "user_quest", "user_quest_main", "user_status", "user_still_member",
        "user_still_story", "user_tutorial", "history_novel", "history_quest_main", "history_quest_member"}) {
    all += std::string(table) + ": " + See(std::string("SELECT * FROM ") + table) + "\n";
  }
  return all;
}
