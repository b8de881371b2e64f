/*
 * Checks how the server carries a partner's main story forward: which ending is reached, which
 * episode comes next and what is remembered of earlier choices. Each test has a new player, reads
 * stages with End, which moves the story on, asks with Start what was chosen before, and compares
 * the rows in the database. Several set likeability, keys, round or active quest by SQL first,
 * because reading to the end changes them.
 */
#include "data/master_data_pack.h"
#include "data/user_data_pack.h"
#include "scenario/story_start.h"
#include "tests/localserver/local_server_fixture.h"

using namespace Zeph;

namespace {

class MainStoryTest : public LocalServerFixture {
 protected:
  // The databases start with nobody in them, so the player has to be made before a story can be
  // read.
  MainStoryTest() { Ask("user/init"); }

  // Gives a pair: the earlier choices, one list for each question, and the way to take at a
  // branch. [[[2, 1], [1]], 0] means 2 and later 1 at the first question, 1 at the second, and no
  // branch.
  json Start(int stageId) {
    const json answer = Ask("quest/novel/start", {{"stage_id", std::to_string(stageId)}});
    return {answer["selection"], answer["jump_selection"]};
  }
};

TEST_F(MainStoryTest, TheWayDecidesHowItEnds) {
  struct Case {
    int likeability, keys, endingFlag;
    const char* earlier;  // happy, normal and bad endings
    const char* stage;
    const char* endings;
    const char* joins;
  };
  // Likeability 29 ends badly; from 30 on, 1 key ends normally and 2 or more end happily. Card 20
  // joins only while no ending is marked, so the rows with an earlier one expect nobody. Without
  // ending_flg the stage is still recorded, but no ending is marked.
  const Case cases[] = {
      {29, 2, 1, "0, 0, 0", "1311", "0|0|1", "20"},  //
      {30, 1, 1, "0, 0, 0", "1312", "0|1|0", "20"},  //
      {30, 2, 1, "0, 0, 0", "1313", "1|0|0", "20"},  //
      {100, 9, 1, "0, 1, 0", "1313", "1|1|0", ""},   //
      {0, 0, 1, "0, 0, 1", "1311", "0|0|1", ""},     //
      {30, 2, 0, "0, 0, 0", "1313", "0|0|0", "20"},  //
  };
  for (const Case& now : cases) {
    SCOPED_TRACE(std::to_string(now.likeability) + " " + std::to_string(now.keys) + " after " + now.earlier);
    std::vector<m_Quest_Main> quests = Game().master->m_quest_main.Copy();
    quests[2].ending_flg = now.endingFlag;
    Game().master->m_quest_main = quests;
    // Card 20 is taken away as well, or a later case would find her already there. Each case
    // starts in round 3 with 2 endings read and must finish with 4 and 3, the rest back at 0.
    Do("DELETE FROM user_member; DELETE FROM history_quest_main; UPDATE user_quest_main SET round = 3, "
       "clear_num = 2, active_quest_id = 130, likeability = " +
       std::to_string(now.likeability) + ", happy_key = " + std::to_string(now.keys) +
       ", (clear_happy_flg, clear_normal_flg, clear_bad_flg) = (" + now.earlier + ") WHERE main_member_id = 1");
    EXPECT_EQ(End(1311)["token_status"], 0);
    EXPECT_EQ(See("SELECT stage_id FROM history_quest_main"), now.stage);
    EXPECT_EQ(See("SELECT clear_happy_flg, clear_normal_flg, clear_bad_flg FROM user_quest_main WHERE "
                  "main_member_id = 1"),
              now.endings);
    EXPECT_EQ(See("SELECT member_id FROM user_member"), now.joins);
    EXPECT_EQ(
        See("SELECT round, active_quest_id, active_step, likeability, happy_key, clear_num FROM user_quest_main "
            "WHERE main_member_id = 1"),
        "4|0|0|0|0|3");
  }
  // Card 20 joined in four of the six cases, yet the album has her once, while the quest counts
  // all six readings.
  EXPECT_EQ(See("SELECT member_id, novel_type FROM user_album"), "20|1");
  EXPECT_EQ(See("SELECT quest_id, clear_num FROM user_quest"), "130|6");
}

TEST_F(MainStoryTest, GoesOnFromEpisodeToEpisode) {
  const char* const active = "SELECT active_quest_id, clear_num FROM user_quest_main WHERE main_member_id = 1";
  End(1100);
  EXPECT_EQ(See(active), "120|0");
  End(1100);  // whatever is read before the first ending leads on
  EXPECT_EQ(See(active), "130|0");
  // Quests 120 and 130 get their rows when the story arrives at them, before they are read, hence
  // the zeros.
  EXPECT_EQ(See("SELECT quest_id, clear_num FROM user_quest"), "110|2 120|0 130|0");
  End(1311);
  EXPECT_EQ(See(active), "0|1");
  End(1100);
  EXPECT_EQ(See(active), "120|1");
  End(1200);
  End(1100);  // back to an earlier one
  EXPECT_EQ(See(active), "120|1");
  End(2100);
  EXPECT_EQ(See("SELECT active_quest_id, clear_num FROM user_quest_main WHERE main_member_id = 2"), "0|1");
  EXPECT_EQ(See("SELECT member_id FROM user_member"), "20 10");
  TakeLog();
}

TEST_F(MainStoryTest, RemembersWhatWasChosen) {
  const auto choices = [](int round) {
    return See(
        "SELECT stage_id, novel_select_id, selection, before_likeability, after_likeability "
        "FROM history_quest_main WHERE round = " +
        std::to_string(round));
  };
  EXPECT_EQ(Start(1100), "[[], 0]"_json);
  End(1100, {"2", "1"});
  // Choice 2 at 501 would take likeability from 0 to -50, so it stays 0; choice 1 at 502 then adds
  // 95.
  EXPECT_EQ(choices(1), "1100|501|2|0|0 1100|502|1|0|95");
  // 3 keys from 501 and 1 from 502 would make 4, but she keeps 2, the happy_key of her master row.
  EXPECT_EQ(See("SELECT happy_key FROM user_quest_main WHERE main_member_id = 1"), "2");
  EXPECT_EQ(See("SELECT still_id FROM user_still_story"), "71 73");
  EXPECT_EQ(Start(1200), "[[], 2]"_json);
  End(1200, {"1"});
  EXPECT_EQ(choices(1), "1100|501|2|0|0 1100|502|1|0|95 1200|511|1|95|96");

  // In the next round the first choice leads past the second stage's question, and another one isn't reached.
  Do("UPDATE user_quest_main SET round = 2, active_quest_id = 110, likeability = 90");
  // 0 stands for a question that wasn't reached and leaves no row. At 501, 90 and 20 stop at 100.
  End(1100, {"1", "0"});
  EXPECT_EQ(Start(1100), "[[[2, 1], [1]], 0]"_json);
  EXPECT_EQ(Start(1200), "[[[1]], 1]"_json);
  // The way after choice 1 has no question, so the 1 sent here is dropped and the stage gets a row
  // of zeros.
  End(1200, {"1"});
  EXPECT_EQ(choices(2), "1100|501|1|90|100 1200|0|0|0|0");

  // What isn't asked in a round is as it was the last time.
  Do("UPDATE user_quest_main SET round = 3");
  // Round 3 has no choice at 501 yet, so the branch goes by the 1 of round 2, not the 2 of round
  // 1.
  EXPECT_EQ(Start(1200)[1], 1);
  EXPECT_EQ(See("SELECT count(*) FROM user_still_story"), "2");
}

/// An update has taken the first one out.
TEST_F(MainStoryTest, KeepsEachAnswerAtItsQuestionWhenAnotherHasGone) {
  End(1100, {"2", "1"});
  Game().master->m_novel_select_main = Game().master->m_novel_select_main.Where(
      [](const m_Novel_Select_Main& choice) { return choice.novel_select_id != 501; });
  // 502 is now the only question of the stage, but its answer keeps the second place. For the same
  // reason End below drops the 2 and gives the 4 to 502, which adds 7.
  EXPECT_EQ(Start(1100), "[[[], [1]], 0]"_json);
  Do("DELETE FROM history_quest_main; UPDATE user_quest_main SET active_quest_id = 110, likeability = 0");
  End(1100, {"2", "4"});
  EXPECT_EQ(See("SELECT novel_select_id, selection, after_likeability FROM history_quest_main"), "502|4|7");
}

TEST_F(MainStoryTest, MarksEarlierChoicesAtTheirOwnQuestion) {
  // Only the first list has an effect: 0 passes over 501, and 4 at 502 adds 7. In the last one x
  // is no number, 5 is no choice and the 1 has no question.
  for (const std::vector<std::string>& selection :
       {std::vector<std::string>{"0", "4"}, {"0"}, {}, {"x", "5", "1"}}) {
    // Each End leads on to a later quest, so every pass has to go back first.
    Do("UPDATE user_quest_main SET active_quest_id = 110");
    End(1100, selection);
  }
  EXPECT_EQ(Start(1100), "[[[], [4]], 0]"_json);
  EXPECT_EQ(See("SELECT likeability FROM user_quest_main WHERE main_member_id = 1"), "7");
}

TEST_F(MainStoryTest, ABranchWithoutItsChoiceTakesTheFirstWay) {
  EXPECT_EQ(Start(1200), "[[], 1]"_json);
  Run(0.5);
  EXPECT_EQ(Message(), "分岐に必要な過去の選択肢を選んでいません");
  Press("OK");
  EXPECT_EQ(Loaded(), "A");
}

TEST_F(MainStoryTest, AnEndingIsReadAgainWhateverTheWayLeadsToNow) {
  std::vector<m_Novel_Select_Main> questions = Game().master->m_novel_select_main.Copy();
  questions.push_back({.novel_select_id = 521, .stage_id = 1313});
  Game().master->m_novel_select_main = questions;
  // 30 and 2 lead to stage 1313, so End(1311) stores its choice there, at 521. The ending sets
  // both back to 0, and Start(1313) then follows the way to the bad ending, where nothing was
  // chosen. The history request goes by the stage it is asked for.
  Do("UPDATE user_quest_main SET active_quest_id = 130, likeability = 30, happy_key = 2 WHERE main_member_id = 1");
  End(1311, {"2"});
  const std::string before = SeeAll();
  EXPECT_EQ(Start(1313)[0], "[]"_json) << "it would end badly now";
  EXPECT_EQ(Ask("quest/novel/history", {{"stage_id", 1313}})["selection"], "[[2]]"_json);
  EXPECT_EQ(Ask("quest/novel/history", {{"stage_id", 1311}})["selection"], "[]"_json);
  EXPECT_EQ(SeeAll(), before);
}

/// It may be one of a newer package, which the player has read before.
TEST_F(MainStoryTest, AnEpisodeThatIsMissingIsWaitedFor) {
  const Rows<m_Quest_Main> whole = Game().master->m_quest_main;
  End(1100);
  EXPECT_EQ(Novel::StoryStart::NextStage(), 1200);
  Game().master->m_quest_main = whole.Where([](const m_Quest_Main& quest) { return quest.quest_id != 120; });
  EXPECT_EQ(Novel::StoryStart::NextStage(), 0);
  // With the whole table a second End(1100) would lead on to 130. While 120 is missing the story
  // stays where it is, so 1200 is next again once the table is back.
  End(1100);
  Game().master->m_quest_main = whole;
  EXPECT_EQ(Novel::StoryStart::NextStage(), 1200);
}

TEST_F(MainStoryTest, OnePartnersStoryIsTheCurrentOne) {
  const char* const active = "SELECT main_member_id FROM user_quest_main WHERE active_flg = 1";
  EXPECT_EQ(Ask("quest/mainmember/change", {{"main_member_id", 2}})["table"]["user_quest_main"][1]["active_flg"],
            1);
  EXPECT_EQ(See(active), "2");
  // A refused change is logged once and leaves partner 2 as the active one, in the database and in
  // the game's own copy.
  EXPECT_EQ(Ask("quest/mainmember/change", {{"main_member_id", 3}}), "failed") << "he has no story";
  EXPECT_EQ(TakeLog().size(), 1u);
  EXPECT_EQ(See(active), "2");
  EXPECT_EQ(GetActiveUserQuest(*Game().user)->main_member_id, 2);
}

}  // namespace
