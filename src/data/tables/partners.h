#pragma once

#include "data/records/record.h"

namespace Zeph {

/// The partner cards. An awakened card is a card of its own: its id is one higher.
RECORD(m_Member, {
  int member_id = 0;
  std::string name{};
  int ip_id = 0, chara_id = 0, cv_id = 0;
  std::string attribute{};      // R, B, G, Y or P
  std::string sub_attribute{};  // A: awakened
  int rarity = 0, grow_id = 0;
  int max_lv = 0;  // before any over-limit step
  std::string skill_leader_name{};
  int skill_leader_id = 0;
  std::string skill_leader_se{}, skill_battle_name{};
  int skill_battle_id = 0;
  std::string skill_battle_se{}, skill_movie_name{};
  int min_atk = 0, min_hp = 0, min_heal = 0, max_atk = 0, max_hp = 0, max_heal = 0, upgrade_max_atk = 0,
      upgrade_max_hp = 0, upgrade_max_heal = 0, deck_cost = 0;
  int member_category = 0;  // a GameConfig::Member::Category
  int init_exp = 0, price = 0, ring_peace_amount = 0, motion_type = 0;
  std::string pose_name{}, expression{}, open_date{}, close_date{};
  int order_no = 0;
});

/// The partners that the main stories lead to.
RECORD(m_Main_Member, {
  int main_member_id = 0;
  int member_id = 0;  // the card
  std::string name{}, kana{};
  int happy_key = 0;         // so many keys lead to the happy end
  int ending_member_id = 0;  // the card that an ending gives
  int cv_id = 0;
  std::string birthday{};
  int age = 0;
  std::string blood{}, hobby{};
  int height = 0;
  std::string job{}, personality{};
  int order_no = 0;
});

/// The main story that has to be finished before another one opens.
RECORD(m_Main_Member_Relation, { int main_member_id = 0, relation_main_member_id = 0; });

/// Who the partners are, as filters and profiles show them.
RECORD(m_Asset_Chara, {
  int chara_id = 0;
  std::string name{}, kana{};
  int search_id = 0;  // the row of the kana table, 1 to 10
  int order_no = 0;
  std::string about{}, about_hint{};
});

/// The actors who lend the partners their voices.
RECORD(m_Asset_Cv, {
  int cv_id = 0;
  std::string name{}, kana{};
  int search_id = 0, order_no = 0;
});

/// The works that they come from.
RECORD(m_Asset_Ip, {
  int ip_id = 0;
  std::string name{}, kana{};
  std::string code_name{};  // part of the paths of figures
  int order_no = 0;
  std::string about{}, open_date{};
});

/// The experience that each level takes, by growth curve.
RECORD(m_Member_Exp, { int member_exp_id = 0, grow_id = 0, lv = 0, exp = 0; });

RECORD(m_Member_Generic, { int member_id = 0, param1 = 0, param2 = 0, param3 = 0, param4 = 0, param5 = 0; });

/// What an upgrade makes, and which cards it uses up.
RECORD(m_Member_Upgrade_Condition, {
  int member_upgrade_condition_id = 0, member_id = 0, next_member_id = 0, sacrifice_member_id1 = 0,
      sacrifice_member_id2 = 0, sacrifice_member_id3 = 0, sacrifice_member_id4 = 0, sacrifice_member_id5 = 0,
      sacrifice_member_id6 = 0, sacrifice_member_id7 = 0, sacrifice_member_id8 = 0;
});

/// The ranks of the player.
RECORD(m_User_Exp, { int rank = 0, exp = 0, hp = 0, friend_ = 0, cost = 0; });

RECORD(m_Skill_Battle, {
  int skill_battle_id = 0;
  std::string about{};
  int skill_category = 0, skill_cost = 0, level_diff = 0, effect_type = 0;
  std::string param1{}, param2{};
});

RECORD(m_Skill_Leader, {
  int skill_leader_id = 0;
  std::string about{};
  int skill_category = 0, skill_sub_category = 0, sub_category_rate = 0, effect_type = 0;
  std::string param1{}, param2{};
});

RECORD(m_Asset_Download_Member, {
  int member_id = 0, order_no = 0;
  std::string open_date{}, close_date{};
});

/// The partners that the tutorial offers.
RECORD(m_Tutorial_Incentive_Select,
       { int tutorial_incentive_select_id = 0, incentive_id = 0, member_id = 0, tutorial_role = 0, order_no = 0; });

}  // namespace Zeph
