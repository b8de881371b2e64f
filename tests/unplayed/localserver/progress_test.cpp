/*
 * Brings the local server's tables into a known state, runs helpers on them and reads the rows
 * back as text, with columns joined by | and rows by spaces. The fixture asks for user/init first,
 * so a player exists in each test. Progress then comes from ending stages with End or from direct
 * SQL, and later checks in a test often build on rows left by earlier steps. The helpers deal with
 * rows addressed by id, a story's restart and history, secret voices and the order of the
 * tutorial.
 */
#include <functional>

#include "data/user_data_pack.h"
#include "localserver/local_api.h"
#include "localserver/local_database.h"
#include "tests/localserver/local_server_fixture.h"
#include "unplayed/localserver/model_user_account.h"
#include "unplayed/localserver/story_progress.h"
#include "unplayed/localserver/table_by_id.h"

using namespace Zeph;

namespace {

class UnplayedProgress : public LocalServerFixture {
 protected:
  UnplayedProgress() { Ask("user/init"); }
};

TEST_F(UnplayedProgress, RowsGoByTheirIds) {
  const struct {
    std::function<void()> steps;
    const char* sql;
    const char* rows;
  } cases[] = {
      {[] {
         const ModelUserItem items;
         // Inserting 7 twice makes two rows instead of adding to one, and the update by id then
         // reaches both.
         for (const int id : {7, 8, 7}) items.Insert(id, 1);
         items.UpdateRow(7, "amount", 5);
         items.DeleteRow(8);
       },
       "SELECT user_id, item_id, amount FROM user_item", "9999|7|5 9999|7|5"},
      {[] {
         const ModelUserContentRelease contents;
         for (const int id : {1, 2, 3}) contents.Insert(id, 0);
         contents.UpdateRow(3, "available", 1);
         contents.DeleteRow(1);
       },
       "SELECT content_release_id, available FROM user_content_release", "2|0 3|1"},
      {[] {
         const ModelUserStillEvent stills;
         for (const int id : {4, 5, 4}) stills.Insert(id);
         stills.DeleteRow(5);
       },
       "SELECT user_id, still_id FROM user_still_event", "9999|4 9999|4"},
      {[] {
         const ModelUserSubTutorial groups;
         for (const int id : {1, 2}) groups.Insert(id);
         groups.DeleteRow(1);
       },
       "SELECT user_id, sub_tutorial_group_id FROM user_subtutorial", "9999|2"},
      {[] { TableById<User_Still_Story>("user_still_story", "still_id").DeleteRow(71); },
       "SELECT still_id FROM user_still_story", "73"},
      {[] {
         const TableById<User_Quest> quests("user_quest", "quest_id");
         // 999 has no row and is left out, so three ids give two rows. An empty list of ids gives
         // none.
         EXPECT_EQ(quests.GetAssoc({120, 999, 110}).size(), 2u);
         EXPECT_TRUE(quests.GetAssoc({}).empty());
         quests.UpdateRow(110, "clear_num", 4);
         quests.DeleteRow(120);
       },
       "SELECT quest_id, clear_num FROM user_quest", "110|4"},
      {[] { TableById<User_Quest_Main>("user_quest_main", "main_member_id").DeleteRow(1); },
       "SELECT main_member_id FROM user_quest_main", "2"},
  };
  // Has to run before the cases: they change and delete the quests 110 and 120 and the pictures 71
  // and 73 that are made here.
  End(1100);  // leaves two pictures and two quests
  for (const auto& [steps, sql, rows] : cases) {
    LocalDatabase::Open()->Store(steps);
    EXPECT_EQ(See(sql), rows) << sql;
  }
  EXPECT_EQ(Game().user->user_item.size(), 2u) << "the lists in memory follow";
}

TEST_F(UnplayedProgress, TheDevicesAccountIsKeptApart) {
  ModelUserAccount accounts;
  EXPECT_TRUE(accounts.GetAll().empty());
  accounts.ExecuteNonQuery("INSERT INTO user_account (shard_id, uuid, public_key) VALUES (3, 'me', 'mine')");
  LocalAPI::UserReset();
  // Read through a new object, so the row must come from the database and not from anything that
  // accounts holds.
  const Rows<User_Account> kept = ModelUserAccount().GetAll();
  ASSERT_EQ(kept.size(), 1u);
  EXPECT_EQ(kept.front().shard_id, 3);
  EXPECT_EQ(kept.front().uuid + kept.front().public_key, "memine");
}

TEST_F(UnplayedProgress, AStoryBeginsAgainOnlyAfterAnEnding) {
  const char* const way = "SELECT round, active_quest_id, active_step, likeability, clear_num FROM user_quest_main";
  Do("UPDATE user_quest_main SET active_quest_id = 130, likeability = 40 WHERE main_member_id = 1");
  StoryProgress::Reset();
  // Without an ending, quest 130 and likeability 40 stay as they were.
  EXPECT_EQ(See(way), "1|130|1|40|0 1|210|1|0|0");
  EXPECT_EQ(StoryProgress::GetClearNum(), 0);
  End(1312);
  Do("UPDATE user_quest_main SET clear_num = 3, active_quest_id = 120, likeability = 40 WHERE main_member_id = 1");
  StoryProgress::Reset();
  // After an ending the first row is back at quest 110 with likeability 0 and has round 3, while
  // its clear_num of 3 is kept. The other partner's row is untouched.
  EXPECT_EQ(See(way), "3|110|1|0|3 1|210|1|0|0");
  // Not the same as the row's clear_num: this is 1 while GetClearCount gives the 3 written above.
  EXPECT_EQ(StoryProgress::GetClearNum(), 1);
  EXPECT_EQ(StoryProgress::GetClearCount(1), 3);
  EXPECT_EQ(StoryProgress::GetClearCount(2) + StoryProgress::GetClearCount(9), 0);
}

TEST_F(UnplayedProgress, WhatWasChosenInAStageIsKeptByRoundAndPartner) {
  using Selections = std::vector<int>;
  End(1100, {"2", "1"});
  // With the round raised by hand, the second end of 1100 is kept beside the first instead of
  // replacing it.
  Do("UPDATE user_quest_main SET round = 2");
  End(1100, {"1", "4"});
  End(9010, {"2"}, 1);
  End(9010, {"1"}, 2);
  EXPECT_EQ(StoryProgress::GetHistoryOfRound(1100, 1), (Selections{2, 1}));
  EXPECT_EQ(StoryProgress::GetHistoryOfRound(1100, 2), (Selections{1, 4}));
  EXPECT_EQ(StoryProgress::GetHistoryOfRound(1200, 2), Selections{});
  EXPECT_EQ(StoryProgress::GetHistoryOfPartner(9010, 2), Selections{1});
}

TEST_F(UnplayedProgress, EachRouteHasASecretVoiceToSetFree) {
  Do("INSERT INTO user_member (user_member_id, member_id, novel_status) VALUES (1, 11, 2), (2, 20, 1);"
     "INSERT INTO user_album (member_id, novel_type) VALUES (11, 2), (11, 3)");
  // The question takes a user_member_id, here 1, but SetVoice takes the member_id, here 11. The
  // novel_status picks the album row to look at: status 2 leads to novel_type 2.
  EXPECT_TRUE(StoryProgress::isSetSecretVoice(1));
  StoryProgress::SetVoice(11, 2);
  EXPECT_FALSE(StoryProgress::isSetSecretVoice(1));
  EXPECT_EQ(See("SELECT novel_type, secret_voice FROM user_album"), "2|1 3|0");
  Do("UPDATE user_member SET novel_status = 3 WHERE user_member_id = 1");  // he goes the other way now
  // The row of novel_type 3 still has secret_voice 0, so there is a voice to free once more.
  EXPECT_TRUE(StoryProgress::isSetSecretVoice(1));
  EXPECT_FALSE(StoryProgress::isSetSecretVoice(9)) << "nobody";

  // Member 20 has no album row. The answer is true all the same, and a dialog names the 20.
  EXPECT_TRUE(StoryProgress::isSetSecretVoice(2));
  Run(0.5);
  EXPECT_EQ(Message(), "対象パートナーが図鑑に登録されていません:20");
}

TEST_F(UnplayedProgress, TheTutorialOnlyGoesForward) {
  Ask("tutorial/save", {{"tutorial_id", 31}});
  // Going back to 10 throws. Below, 5 passes although it is smaller than 31, since it comes later
  // in the order of steps, and so does the saved step itself.
  EXPECT_THROW(StoryProgress::CheckReturn(10), std::runtime_error);
  // Its steps count, not their numbers: the saved one is the third.
  for (const int step : {31, 100, 5}) EXPECT_NO_THROW(StoryProgress::CheckReturn(step)) << step;
}

}  // namespace
