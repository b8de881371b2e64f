/*
 * Fills small story tables by hand and checks what the story lookups make of them, comparing short
 * strings built from the results. The fixture's constructor sets the master tables and clears the
 * quest and album records. A test then adds the progress it needs before it asks, because a table
 * changed between two calls changes the second answer. Two tests go further than the lookups: one
 * opens a page and reads its badges, the other answers the confirming dialogs by pressing their
 * buttons.
 */
#include "closed/quest/quest_new_story_tabs_canvas_controller.h"
#include "closed/storylibrary/relation_confirm_dialog_chain.h"
#include "closed/storylibrary/relation_data.h"
#include "closed/storylibrary/relation_story_table.h"
#include "data/item_data.h"
#include "data/master_data_pack.h"
#include "data/user_data_pack.h"
#include "engine/widgets/button.h"
#include "engine/widgets/label.h"
#include "game/game_manager.h"
#include "tests/support/running_game.h"
#include "ui/dialogs/simple_dialog.h"
#include "ui/widgets/badge.h"
#include "unplayed/quest/relation_lists.h"

using namespace Zeph;
using namespace Zeph::Quest;
using namespace Zeph::Quest::RelationStoryTable;

namespace {

/// Two stories of three and one episodes; their rows are mixed.
class RelationStories : public GameAtPage {
 protected:
  RelationStories() {
    // Story 2 names member 10 twice and must list it once. Story 3 has no episodes and must stay
    // out of the lists.
    master.m_story_relation = {{.story_relation_id = 1, .member_id_1 = 30, .member_id_2 = 10, .name = "一"},
                               {.story_relation_id = 2, .member_id_1 = 10, .member_id_2 = 10, .name = "二"},
                               {.story_relation_id = 3, .name = "話のない一組"}};
    // The rows of story 1 are parted by others, and 901 belongs to story 9, which has no row
    // above. A lookup that took neighbouring rows, or didn't check the story, would show it here.
    master.m_quest_relation = {{.quest_id = 101, .story_relation_id = 1, .episode_id = 1},
                               {.quest_id = 201, .story_relation_id = 2, .episode_id = 1},
                               {.quest_id = 102, .story_relation_id = 1, .episode_id = 2},
                               {.quest_id = 901, .story_relation_id = 9, .episode_id = 1},
                               {.quest_id = 103, .story_relation_id = 1, .episode_id = 3}};
    // Cards 20 and 40 share the person of card 10 but belong to no story, so a member has to be
    // found by member_id and not by chara_id.
    master.m_member = {Card(10, 1), Card(20, 1), Card(30, 3), Card(40, 1)};
    master.m_asset_chara = {{.chara_id = 1, .name = "標"}, {.chara_id = 3, .name = "蕗"}};
    master.m_asset_cv = {{.cv_id = 1}};
    master.m_asset_ip = {{.ip_id = 1}};
    user.user_quest = {};
    user.user_album = {};
  }
  // The shared 1 points at the rows of m_asset_cv and m_asset_ip; a card whose cv_id finds no row
  // isn't listed as a member.
  static m_Member Card(int id, int person) {
    m_Member card;
    card.member_id = id;
    card.chara_id = person;
    card.cv_id = card.ip_id = card.member_category = 1;
    card.rarity = 3;
    return card;
  }
  // A space follows each id, also the last, so expected texts end in a space and an empty list
  // gives "".
  static std::string Quests(const std::vector<RelationTaleData>& episodes) {
    std::string told;
    for (const RelationTaleData& episode : episodes) told += std::to_string(episode.quest_id) + " ";
    return told;
  }

  // These initialisers run after the base class is built and before the constructor's body, which
  // is why the body can fill the tables through them.
  MasterDataPack& master = *GameManager::Instance()->master;
  UserDataPack& user = *GameManager::Instance()->user;
};

TEST_F(RelationStories, EpisodesStandWithTheirStoryInTheOrderOfTheTable) {
  std::string told;
  for (const RelationStoryTeller& teller : RelationStoryTeller::GetList()) {
    told += teller.title + ":";
    for (const RelationStory& tale : teller.tales) told += " " + std::to_string(tale.quest_id);
    for (const RelationMember& member : teller.tales.front().members) told += " " + member.chara_name;
    told += "\n";
  }
  // The names follow the member ids, 10 before 30, although story 1 names 30 first.
  EXPECT_EQ(told, "一: 101 102 103 標 蕗\n二: 201 標\n");
  master.m_asset_cv = {};
  EXPECT_TRUE(RelationStoryTeller::GetList().front().tales.front().members.empty());
  master.m_quest_relation = {};
  EXPECT_TRUE(RelationStoryTeller::GetList().empty());
}

TEST_F(RelationStories, TheFirstFightSaysWhatAnEpisodeTakes) {
  // The rows stand against the order of their steps, so taking the first row as it comes would
  // give level 30 and 9 to spend.
  master.m_quest_stage = {
      {.stage_id = 3, .quest_id = 101, .step = 3, .stage_category = 20, .recommended_lv = 30, .spend = 9},
      {.stage_id = 2,
       .quest_id = 101,
       .step = 2,
       .stage_category = 20,
       .recommended_attr = "G",
       .recommended_lv = 20,
       .spend = 5},
      {.stage_id = 1, .quest_id = 101, .step = 1, .stage_category = 10, .recommended_lv = 10}};
  const auto tales = RelationStoryTeller::GetList().front().tales;
  EXPECT_FALSE(tales[0].isNovelOnly);
  // Step 1 has category 10 and is passed over with its level 10. Step 2 is the first of category
  // 20, so its 20 and 5 count, and its "G" becomes 3.
  EXPECT_EQ((std::vector{tales[0].lv, tales[0].vit, tales[0].attr}), (std::vector{20, 5, 3}));
  EXPECT_EQ(tales[0].step.front().stage_id, 1);
  // Quest 102 has no stages at all: it counts as a novel, and its numbers are 0 rather than unset.
  EXPECT_TRUE(tales[1].isNovelOnly);
  EXPECT_EQ((std::vector{tales[1].lv, tales[1].vit, tales[1].attr}), (std::vector{0, 0, 0}));
}

TEST_F(RelationStories, AnEpisodeIsOpenBehindThePlayerOrWhenItWasSetFree) {
  struct Case {
    std::vector<User_Quest_Relation> way;
    std::vector<User_Quest> read;
    std::string states;  // open, active, cleared, complete
    std::string next;
  };
  // With {1, 102, 2, 0} and 101 read, 101 lies behind the active episode and is open and cleared,
  // 102 is active but closed, and 103 is still ahead. A last number of 1 opens 102 as well. Once
  // 102 has been read it is open even with 0, and nothing is next. A row in user_quest with 0
  // doesn't clear its episode.
  const std::vector<Case> cases{
      {{}, {}, "---- ---- ---- ", ""},
      {{{2, 201, 1, 1}}, {}, "---- ---- ---- ", "201 "},  // another story
      {{{1, 102, 2, 0}}, {{101, 1}}, "o-c- -a-- ---- ", "102 "},
      {{{1, 102, 2, 1}}, {{101, 1}}, "o-c- oa-- ---- ", "102 "},
      {{{1, 102, 2, 0}}, {{101, 1}, {102, 1}}, "o-c- oac- ---- ", ""},
      {{{1, 102, 2, 0}}, {{102, 0}}, "o--- -a-- ---- ", "102 "},  // begun and left
      {{{1, 103, 1, 2}}, {{101, 1}, {102, 2}, {103, 1}}, "o-c! o-c! oac! ", ""},
  };
  for (const Case& one : cases) {
    user.user_quest_relation = one.way;
    user.user_quest = one.read;
    std::string states;
    for (const RelationTaleData& episode : DataAccess::GetRelationEpisode(1)) {
      // Appends five characters, so the order of the flags here must match the order in the
      // expected texts.
      states += {episode.is_open ? 'o' : '-', episode.is_active ? 'a' : '-', episode.is_clear ? 'c' : '-',
                 episode.is_complete ? '!' : '-', ' '};
      // The step comes from the row of the same story and is equal on all its episodes, closed
      // ones included; without such a row it is 0.
      const bool isReached = !one.way.empty() && one.way.front().story_relation_id == 1;
      EXPECT_EQ(episode.step, isReached ? one.way.front().active_step : 0);
    }
    EXPECT_EQ(states, one.states);
    // GetRelationNew isn't bound to story 1, so progress in story 2 yields 201 here while the
    // states above stay empty.
    EXPECT_EQ(Quests(DataAccess::GetRelationNew()), one.next) << one.states;
  }
  // Story 9 does have an episode row, but without a row of its own it yields nothing.
  EXPECT_TRUE(DataAccess::GetRelationEpisode(9).empty());
}

TEST_F(RelationStories, TheTabsOfNextStoriesCountTheirOwn) {
  // Both stories have an active episode that is still unread, 102 and 201, which makes the 2 on
  // the last badge. The first badge has nothing to count and is hidden.
  user.user_quest_relation = {{1, 102, 2, 0}, {2, 201, 1, 0}};
  user.user_member = {};
  Come<New::CanvasController>();
  const auto& badges = dynamic_cast<New::CanvasController&>(*Page(Loaded())).badges;
  EXPECT_FALSE(badges.front()->node->IsActive());
  EXPECT_EQ(badges.back()->txtNum->Text(), "2");
}

TEST_F(RelationStories, WhoAsksForAnEpisodeHearsHowItEnded) {
  using RelationConfirmDialogChain::Outcome;
  m_Item key;
  key.item_id = 6;
  key.item_category = 4;
  master.m_item = {key};
  std::vector<Outcome> told;
  // Sets the number of keys, asks for an episode that costs three, and presses the answers in
  // turn. A failed ASSERT leaves only this lambda, so the later questions are still asked and the
  // final comparison fails too.
  const auto ask = [&](int keys, std::initializer_list<const char*> answers) {
    user.user_item = {{.item_id = 6, .amount = keys}};
    RelationTaleData episode;
    episode.book_key = 3;
    RelationConfirmDialogChain::ShowDialog(episode, [&](Outcome outcome) { told.push_back(outcome); });
    for (const std::string answer : answers) {
      Run(1);
      const auto dialog = dynamic_cast<SimpleDialog*>(DialogManager::Instance()->Current());
      ASSERT_TRUE(dialog);
      const auto buttons = dialog->node->GetBelow<Button>();
      const auto pressed =
          std::ranges::find_if(buttons, [&](const auto* button) { return button->label->Text() == answer; });
      ASSERT_NE(pressed, buttons.end()) << answer;
      (*pressed)->clicked.Emit();
    }
    // What the last answer opened is dismissed as well, or the next question would start with an
    // old dialog in front.
    Run(1);
    DialogManager::Instance()->DismissAll();
    Run(1);
  };
  constexpr const char *yes = "はい", *no = "いいえ";
  ask(3, {no});
  ask(3, {yes});  // nobody answers in this edition
  // Two keys are too few for the price of three, so a yes leads to a second question instead of an
  // outcome. A no to either question declines, and only a second yes leads to the shop.
  ask(2, {no});
  ask(2, {yes, no});
  ask(2, {yes, yes});
  EXPECT_EQ(told,
            (std::vector{Outcome::Declined, Outcome::Failed, Outcome::Declined, Outcome::Declined, Outcome::Shop}));
}

TEST_F(RelationStories, AStoryIsCompleteWhenEveryEpisodeWasRead) {
  // The row ends in 2, but 103 isn't among the quests read, so story 1 stays incomplete:
  // user_quest decides.
  user.user_quest_relation = {{1, 103, 1, 2}};
  user.user_quest = {{101, 1}, {102, 1}, {201, 1}};
  // Member 10 alone is enough for story 2, which names it twice; story 1 still lacks 30.
  user.user_album = {{.member_id = 10}};
  std::string told;
  for (const RelationData& story : DataAccess::GetRelationStory()) {
    told += story.title + (story.isComplete ? "! " : " ") + (story.HasAllMembers() ? "all " : "");
  }
  EXPECT_EQ(told, "一 二! all ");
  const RelationData::RelationMember missing = DataAccess::GetRelationStory().front().members.back();
  EXPECT_EQ(missing.chara_name + missing.rarity_str, "蕗★★★");
  EXPECT_FALSE(missing.hadMember);
}

TEST_F(RelationStories, OtherListsTellWhatIsLeftAndWhatWasPlayed) {
  // Quest 103 has a row with 0 and so counts as played in the memory list, while 102 has no row
  // and is the one left.
  user.user_quest_relation = {{1, 102, 2, 2}};
  user.user_quest = {{101, 1}, {103, 0}, {201, 1}};
  const auto left = DataAccess::GetRelationList();
  // Stops here when the list is empty, since front() below needs an element.
  ASSERT_EQ(Quests(left), "102 ");
  EXPECT_TRUE(left.front().is_open && left.front().is_complete && !left.front().is_clear);
  EXPECT_EQ(Quests(DataAccess::GetRelationMemory(1)), "101 103 ");
  EXPECT_EQ(Quests(DataAccess::GetRelationMemory(7)), "");
}

}  // namespace
