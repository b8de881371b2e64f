/*
 * Checks the queries that turn master tables and the player's progress into the lists of the story
 * pages: partners with their conditions, chapters and tales. The fixture replaces the tables with
 * small ones, and the tests then overwrite single tables and query again. Results are folded into
 * short strings, so that order, omissions and flags are compared at once. The queries must follow
 * the tables as they are at the time of the call, because the same test changes them between
 * calls.
 */
#include "quest/data_access.h"

#include "data/master_data_pack.h"
#include "data/user_data_pack.h"
#include "game/game_manager.h"
#include "tests/support/running_game.h"

using namespace Zeph;
using namespace Zeph::Quest;

namespace {

constexpr MainMemberId who{1};

class QuestData : public GameAtPage {
 protected:
  // The order numbers 9, 4 and 1 run against the ids, so a list in id or table order can't be
  // mistaken for a sorted one. The three share voice 7, whose row they need in order to be listed.
  QuestData() {
    master.m_main_member = {{.main_member_id = 1, .member_id = 101, .name = "一", .cv_id = 7, .order_no = 9},
                            {.main_member_id = 2, .member_id = 102, .name = "二", .cv_id = 7, .order_no = 4},
                            {.main_member_id = 3, .member_id = 103, .name = "三", .cv_id = 7, .order_no = 1}};
    master.m_asset_cv = {{.cv_id = 7}};
    master.m_main_member_relation = {};
  }

  /// A story of an introduction, a chapter of two episodes and an ending; its last quests were read, or not.
  void MakeStory(std::vector<User_Quest> read) {
    master.m_quest_main = {{.quest_id = 10, .main_member_id = 1, .chapter_id = 0, .episode_id = 1},
                           {.quest_id = 20, .main_member_id = 1, .chapter_id = 3, .episode_id = 1},
                           {.quest_id = 30, .main_member_id = 1, .chapter_id = 3, .episode_id = 2},
                           {.quest_id = 40, .main_member_id = 1, .chapter_id = 9, .episode_id = 1},
                           {.quest_id = 50, .main_member_id = 2, .chapter_id = 5, .episode_id = 1}};
    // Stages 202 and 301 have category 20 and never become tales, although their quests may have
    // been read. Categories 11, 12 and 13 of quest 40 are the endings that belong to the happy,
    // normal and bad flags.
    master.m_quest_stage = {{.stage_id = 101, .quest_id = 10, .stage_category = 10},
                            {.stage_id = 201, .quest_id = 20, .stage_category = 10},
                            {.stage_id = 202, .quest_id = 20, .stage_category = 20},
                            {.stage_id = 301, .quest_id = 30, .stage_category = 20},
                            {.stage_id = 401, .quest_id = 40, .stage_category = 11},
                            {.stage_id = 402, .quest_id = 40, .stage_category = 12},
                            {.stage_id = 403, .quest_id = 40, .stage_category = 13},
                            {.stage_id = 501, .quest_id = 50, .stage_category = 10}};
    user.user_quest = std::move(read);
  }
  // An asterisk marks a chapter that branches, which is here the one with the endings.
  static std::string Chapters() {
    std::string told;
    for (const ChapterData& chapter : DataAccess::GetChapterList(who)) {
      told += chapter.chapterName + (chapter.isBranchScene ? "* " : " ");
    }
    return told;
  }
  // Category 0 asks for whatever was reached in the chapter, another value narrows the list to
  // stages of that category.
  static std::string Tales(int chapter, int category = 0) {
    std::string told;
    for (const TaleData& tale : DataAccess::GetTaleList(who, chapter, category)) {
      told += tale.taleName + std::to_string(tale.stageID) + " ";
    }
    return told;
  }

  // These references are bound before the constructor's body runs, which already writes through
  // master. They need the GameManager that exists once the base class is built.
  MasterDataPack& master = *GameManager::Instance()->master;
  UserDataPack& user = *GameManager::Instance()->user;
};

TEST_F(QuestData, PartnersStandInTheirOrderWhateverGapsItHas) {
  std::string names;
  for (const CharaSelectData& partner : DataAccess::GetMainCharaSelectData()) names += partner.name;
  EXPECT_EQ(names, "三二一");
  // No order numbers are given here, so they tie and the id decides: table order 3, 1, 2 comes out
  // as 1, 2, 3.
  master.m_main_member = {{.main_member_id = 3, .cv_id = 7},
                          {.main_member_id = 1, .cv_id = 7},
                          {.main_member_id = 4, .cv_id = 8},  // nobody lends him a voice
                          {.main_member_id = 2, .cv_id = 7}};
  std::string ids;
  for (const CharaSelectData& partner : DataAccess::GetMainCharaSelectData()) {
    ids += std::to_string(static_cast<int>(partner.main_member_id));
  }
  EXPECT_EQ(ids, "123");
  master.m_main_member = {};
  EXPECT_TRUE(DataAccess::GetMainCharaSelectData().empty());
}

TEST_F(QuestData, WhoseStoriesThePlayerHasStandInTheOrderOfHisTable) {
  // Partner 8 has no row among the main members and is skipped without disturbing the others. The
  // rest keep the order of the player's table, 2 before 1, and not that of order_no.
  user.user_quest_main = {{.main_member_id = 2}, {.main_member_id = 8}, {.main_member_id = 1, .clear_num = 1}};
  const auto names = [] {
    std::string told;
    for (const auto& partner : DataAccess::GetCharaSelectData())
      told += partner.name + (partner.isClear ? "+" : "-");
    return told;
  };
  EXPECT_EQ(names(), "二-一+");
  master.m_asset_cv = {};
  EXPECT_EQ(names(), "") << "nobody without his voice";
}

TEST_F(QuestData, APartnerIsOpenWhenAllBeforeHimHaveBeenReadToAnEnd) {
  struct Case {
    std::vector<m_Main_Member_Relation> relations;
    std::vector<User_Quest_Main> ways;
    std::string conditions;
    bool isOpen;
  };
  const std::vector<Case> cases{
      {{}, {}, "", true},
      {{{2, 1}}, {}, "", true},  // somebody else's
      {{{1, 3}}, {}, "三- ", false},
      {{{1, 3}}, {{.main_member_id = 3, .clear_num = 0, .clear_bad_flg = 1}}, "三- ", false},
      {{{1, 3}}, {{.main_member_id = 3, .clear_num = 1}}, "三+ ", true},
      {{{1, 3}, {1, 2}}, {{.main_member_id = 3, .clear_num = 2}}, "三+ 二- ", false},
      {{{1, 3}, {1, 2}},
       {{.main_member_id = 2, .clear_num = 1}, {.main_member_id = 3, .clear_num = 1}},
       "三+ 二+ ",
       true},
  };
  for (const Case& one : cases) {
    master.m_main_member_relation = one.relations;
    user.user_quest_main = one.ways;
    // Partner 1 is the last of the list because his order number 9 is the highest. Changing the
    // order in the fixture would make this pick somebody else.
    const CharaSelectData partner = DataAccess::GetMainCharaSelectData().back();
    std::string told;
    for (const auto& [name, isCleared] : partner.conditions) told += name + (isCleared ? "+ " : "- ");
    EXPECT_EQ(told, one.conditions);
    EXPECT_EQ(partner.IsOpen(), one.isOpen) << told;
  }
}

TEST_F(QuestData, WhatWasReadCanBeReadAgain) {
  struct Case {
    std::vector<User_Quest> read;
    User_Quest_Main way;
    std::string chapters, third, last;
  };
  const std::vector<User_Quest> all{{10, 1}, {20, 1}, {30, 1}, {40, 1}, {50, 1}};
  const std::vector<Case> cases{
      {{}, {}, "", "", ""},
      {{{10, 0}, {20, 1}}, {.main_member_id = 1}, "第3章 ", "第1話201 ", ""},
      {all, {.main_member_id = 2, .clear_bad_flg = 1}, "導入章 第3章 ", "第1話201 ", ""},  // another's ending
      {all, {.main_member_id = 1, .clear_normal_flg = 1}, "導入章 第3章 最終章* ", "第1話201 ", "第1話402 "},
      {all,
       {.main_member_id = 1, .clear_happy_flg = 1, .clear_bad_flg = 1},
       "導入章 第3章 最終章* ",
       "第1話201 ",
       "第1話401 第1話403 "},
  };
  for (const Case& one : cases) {
    MakeStory(one.read);
    user.user_quest_main = {one.way};
    EXPECT_EQ(Chapters(), one.chapters);
    EXPECT_EQ(Tales(3), one.third);
    EXPECT_EQ(Tales(9), one.last);
  }
  // Builds on what the last case left behind, a story with the happy and the bad ending. Category
  // 13 picks 403 out of 401 and 403, and 12 finds nothing, as the normal flag isn't set.
  EXPECT_EQ(Tales(9, 13), "第1話403 ") << "the branch that was chosen";
  EXPECT_EQ(Tales(9, 12), "") << "one that wasn't reached";
}

}  // namespace
