/*
 * Walks through the story pages as a player would, pressing buttons by their labels and reading
 * the dialogs that come up. The fixture holds one story whose first episode is read and whose
 * second is active but not yet open. Tests change the tables first and enter the page afterwards,
 * then look at the page they reached, its arguments or the text they were told. The last test
 * needs no page and merges an answer straight into the user's tables.
 */
#include "closed/storylibrary/explain_modal.h"
#include "closed/storylibrary/quest_relation_story_detail_canvas_controller.h"
#include "closed/storylibrary/quest_relation_story_top_canvas_controller.h"
#include "engine/store/json.h"
#include "net/game_lib_data.h"
#include "scenario/novel_share_data_args.h"
#include "tests/storylibrary/dialog_reader.h"

using namespace Zeph;
using namespace Zeph::Quest;

namespace {

/// A story of three episodes, the second of which costs three keys.
class Relations : public DialogReader {
 protected:
  Relations() {
    user.user_status = {{.finish_flg = 1}};
    master.m_story_relation = {
        {.story_relation_id = 1, .member_id_1 = 10103000, .member_id_2 = 10105000, .name = "三分おくれの灯"}};
    master.m_quest_relation = {{.quest_id = 501, .story_relation_id = 1, .episode_id = 1},
                               {.quest_id = 502, .story_relation_id = 1, .episode_id = 2, .book_key = 3},
                               {.quest_id = 503, .story_relation_id = 1, .episode_id = 3}};
    master.m_quest = {{.quest_id = 501, .quest_category = 5}, {.quest_id = 502, .quest_category = 5}};
    // Quest 501 runs through categories 10, 20 and 10, so a replay can be seen to leave out the
    // middle. Quest 502 has a first step only.
    master.m_quest_stage = {{.stage_id = 11, .quest_id = 501, .step = 1, .stage_category = 10},
                            {.stage_id = 12, .quest_id = 501, .step = 2, .stage_category = 20},
                            {.stage_id = 13, .quest_id = 501, .step = 3, .stage_category = 10},
                            {.stage_id = 21, .quest_id = 502, .step = 1, .stage_category = 10}};
    master.m_item = {{{.item_id = 6, .item_category = 4}}};
    user.user_quest = {{501, 1}};
    // The closing 0 keeps episode 2 shut until it is paid for, and episode 3 waits behind it.
    user.user_quest_relation = {{1, 502, 1, 0}};
  }
  // Hands the story over as the page's argument; the story table must not be empty, because
  // front() is taken from it.
  void ComeToEpisodes() { Come<Relation::DetailCanvasController>(DataAccess::GetRelationStory().front()); }
};

TEST_F(Relations, WithoutAnyThePagesSaySoAndOfferNothing) {
  master.m_story_relation = {};
  for (const char* page : {"QuestRelationStoryTop", "QuestRelationStoryDetail"}) {
    // Opened by name without a story. With an empty table the detail page stays and shows its
    // text, unlike in the next test.
    Open(page);
    EXPECT_TRUE(Part("txtEmpty").IsActive()) << page;
    EXPECT_TRUE(Page(page)->node->GetBelow<Button>().empty()) << page;
  }
}

TEST_F(Relations, WithoutItsStoryThePageGoesBack) {
  // The table holds a story here, but none is passed along, so the detail page returns to the page
  // before it.
  Page("A")->StartNextScene("QuestRelationStoryDetail");
  Run(3);
  EXPECT_EQ(Loaded(), "A");
}

TEST_F(Relations, WhoDoesntKnowThemYetIsToldHowTheyAreRead) {
  // Null both when there is no dialog and when the current one is of another kind.
  const auto isExplained = [] { return dynamic_cast<ExplainModal*>(DialogManager::Instance()->Current()); };
  master.m_asset_subtutorial = {{1, 107001, "reading_1.png"}};
  user.user_subtutorial = {{.sub_tutorial_group_id = 107001}};
  Come<Relation::TopCanvasController>();
  EXPECT_FALSE(isExplained());
  // The page is entered a second time because the missing row must be noticed on arrival.
  user.user_subtutorial = {};
  Come<Relation::TopCanvasController>();
  EXPECT_TRUE(isExplained());
}

TEST_F(Relations, FightsArentFoughtAgain) {
  ComeToEpisodes();
  Press("第1話");
  Run(1);
  ASSERT_EQ(Loaded(), "Novel");
  const auto story = Page("Novel")->GetArgs<Novel::NovelShareData>();
  // Stage 12 is the fight and drops out, which leaves the two novel parts joined by a comma.
  EXPECT_EQ(story->stage_id, "11,13");
  EXPECT_TRUE(story->isHistory);
  EXPECT_EQ(story->prevScene, "QuestRelationStoryDetail");
  // The story travels along with the name of the previous scene, since the detail page can't stay
  // without one.
  EXPECT_EQ(std::any_cast<RelationData>(&story->args)->story_relation_id, 1);
  EXPECT_FALSE(TakeLog().empty()) << "it has no script here";
}

TEST_F(Relations, AnEpisodeThatCantGoOnSaysSo) {
  user.user_quest_relation = {{1, 502, 2, 1}};  // into a fight that isn't there
  ComeToEpisodes();
  Press("第2話");
  EXPECT_EQ(Told(), "準備中です");
  // The first message has to go before the next press, or Told() could still read it and hide that
  // episode 3 says nothing.
  Press("OK");
  Press("第3話");
  EXPECT_EQ(Told(), "") << "it waits for the one before";
}

TEST_F(Relations, WhoPaysHearsThatNobodyTakesItYet) {
  struct Case {
    int keys, stones;
    const char *price, *next;
  };
  // A reference, so that setting it in the loop changes the balance the dialogs read.
  int& stones = GameManager::Instance()->gameLibData->free;
  // With three keys the price of three reads "3 → 0". With neither keys nor stones, a yes brings
  // the question whether to buy some.
  for (const Case& c : {Case{3, 0, "3 → 0", "準備中です"}, Case{2, 1, "1 → -2", "準備中です"},
                        Case{0, 0, "0 → -3", "ベラムストーンが不足しています。\n購入しますか？"}}) {
    SCOPED_TRACE(c.price);
    user.user_item = {{6, c.keys}};
    stones = c.stones;
    ComeToEpisodes();
    Press("第2話");
    EXPECT_NE(Told().find(c.price), std::string::npos) << Told();
    Press("はい");
    EXPECT_EQ(Told(), c.next);
    DialogManager::Instance()->DismissAll();
    Run(1);
    // Whatever the dialog said, a yes alone takes no keys and opens nothing.
    EXPECT_EQ(user.user_item.front().amount, c.keys);
    EXPECT_FALSE(DataAccess::GetRelationEpisode(1)[1].is_open);
    // Leaves the page, so the next round enters it again with its own numbers.
    Come("A");
  }
}

TEST_F(Relations, AnAnswerTakesThePlaceOfWhatItIsAbout) {
  user.user_item = {{6, 5}, {7, 1}};
  // Rows are matched by their id: item 6 goes from 5 to 2, 7 isn't mentioned and stays, and 8 is
  // added. The id "6" comes as text and still finds the number 6. The second story's row lacks
  // some fields and is accepted.
  user.Merge({{"table",
               {{"user_quest_relation",
                 {{{"story_relation_id", 1}, {"active_quest_id", 502}, {"active_step", 1}, {"status", 1}},
                  {{"story_relation_id", 2}, {"active_quest_id", 511}}}},
                {"user_item", {{{"item_id", "6"}, {"amount", 2}}, {{"item_id", 8}, {"amount", 4}}}}}}});
  EXPECT_TRUE(DataAccess::GetRelationEpisode(1)[1].is_open);
  EXPECT_EQ(user.user_quest_relation.size(), 2u);
  std::string items;
  for (const User_Item& item : user.user_item) {
    items += std::to_string(item.item_id) + ":" + std::to_string(item.amount) + " ";
  }
  EXPECT_EQ(items, "6:2 7:1 8:4 ");
  // A table the answer doesn't name keeps its rows.
  EXPECT_EQ(user.user_status.front().finish_flg, 1);
  // An answer without "table" changes no items.
  user.Merge({{"token_status", 0}});
  EXPECT_EQ(user.user_item.size(), 3u);
}

}  // namespace
