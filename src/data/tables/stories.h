#pragma once

#include "data/records/record.h"

namespace Zeph {

/// What lists name and players complete: episodes of every kind, and the end of a main story.
RECORD(m_Quest, {
  int quest_id = 0;
  int quest_category = 0;  // a GameConfig::Quest::Category
  std::string name{}, about{};
});

/// The episodes of the main stories, by chapter.
RECORD(m_Quest_Main, {
  int quest_id = 0, main_member_id = 0, map_id = 0, point_id = 0, chapter_id = 0, episode_id = 0, incentive_id = 0;
  int ending_flg = 0;  // 1: how the story ends is decided here
});

/// The episodes of a partner's own story.
RECORD(m_Quest_Member, {
  int quest_id = 0, member_id = 0;
  int lv = 0;  // the level that opens it
  int episode_id = 0;
  int novel_type = 0;  // a GameConfig::Member::NovelType
  int incentive_id = 0;
});

/// What is played: each stage is a step of a quest and has a scenario.
RECORD(m_Quest_Stage, {
  int stage_id = 0, quest_id = 0, step = 0;
  int stage_category = 0;  // a GameConfig::Quest::StageCategory
  int novel_id = 0;        // the scenario
  int shop_id = 0;         // the pack that it belongs to
  int free_flg = 0, battle_bg_id = 0, difficulty = 0;
  std::string recommended_attr{};
  int recommended_lv = -1, spend = -1, user_exp = 0, member_exp = 0, ip_id = -1;
});

/// What the options of a choice give in a main story.
RECORD(m_Novel_Select_Main, {
  int novel_select_id = 0, stage_id = 0, novel_select_num = 0, likeability_num_1 = 0, happy_key_1 = 0,
      likeability_num_2 = -1, happy_key_2 = -1, likeability_num_3 = -1, happy_key_3 = -1, likeability_num_4 = -1,
      happy_key_4 = -1;
});

/// What the options of a choice give in a partner's story: points of Law, "L", or Chaos, "C".
RECORD(m_Novel_Select_Member, {
  int novel_select_id = 0, stage_id = 0, novel_select_num = 0;
  std::string param_category_1{};
  int param_1 = 0;
  std::string param_category_2{};
  int param_2 = 0;
  std::string param_category_3{};
  int param_3 = 0;
  std::string param_category_4{};
  int param_4 = 0;
});

/// Where a story goes on after an earlier choice.
RECORD(m_Novel_Jump, { int novel_jump_id = 0, novel_select_id = 0, selection = 0, stage_id = 0; });

/// The pictures that stories leave in the album.
RECORD(m_Still, {
  int still_id = 0;
  int still_num = 0;       // so many pictures that differ a little
  int still_category = 0;  // 1: partners, 2: stories, 3: events
  int search_member_id = 0, novel_type = -1;
  std::string name{}, about{}, open_date{};
});

/// Which stage, or which option, gives a picture.
RECORD(m_Still_Novel, {
  int still_novel_id = 0, stage_id = 0;
  int novel_select_id = 0;  // 0: the stage itself gives it
  int selection = -1, still_id = 0;
});

/// Stories between several partners.
RECORD(m_Story_Relation, {
  int story_relation_id = 0, member_id_1 = 0, member_id_2 = 0, member_id_3 = 0, member_id_4 = 0;
  std::string name{}, title{}, about{};
});

/// Who speaks in the scenarios.
RECORD(m_Asset_Novel_Chara, {
  int novel_chara_id = 0;
  std::string novel_chara_name{};
  std::string image_path{};  // a partner's begins with the id of the card
  int member_flg = 0;
});

/// What the endings are called.
RECORD(m_Asset_Novel_Title, {
  int category = 0;  // the stage's
  int main_member_id = 0;
  std::string title{};
});

/// The prologues, by work.
RECORD(m_Asset_Book_Room, { int ip_id = 0, stage_id = 0; });

}  // namespace Zeph
