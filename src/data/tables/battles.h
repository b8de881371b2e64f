/*
 * Plain rows that are tied together by ids, not by pointers. An enemy names its drops, values and
 * actions by ids in other tables, so the compiler can't notice a link that leads nowhere. Numbers
 * start at 0 and texts empty, so a row is defined before data fills it.
 */
#pragma once

#include "data/records/record.h"

/// Quests beside the stories, and battles. This edition has neither: no such table ships.
namespace Zeph {

RECORD(m_Quest_Free, { int quest_id = 0, main_quest_id = 0, main_member_id = 0, incentive_id = 0; });

RECORD(m_Quest_Relation,
       { int quest_id = 0, story_relation_id = 0, episode_id = 0, book_key = 0, incentive_id = 0; });

// special_id leads to the opening times in m_Special. m_Quest_Weekly works the same way, but has
// no flag for a first incentive.
RECORD(m_Quest_Training, { int quest_id = 0, special_id = 0, incentive_first_flg = 0, incentive_id = 0; });

RECORD(m_Quest_Weekly, { int quest_id = 0, special_id = 0, incentive_id = 0; });

/// One thing of a reward.
RECORD(QuestIncentiveBase, {
  int quest_incentive_id = 0, incentive_id = 0, item_category = 0, item_id = 0, member_id = 0, amount = 0;
});

// A type of its own with the fields of the base. An alias would be the same type as the
// m_Event_Quest_Incentive of the events.
struct m_Quest_Incentive : QuestIncentiveBase {};

// The four columns limit how many drops a quest can name; one that is not filled stays 0.
RECORD(m_Quest_Dropcomp,
       { int quest_id = 0, enemy_drop_id_1 = 0, enemy_drop_id_2 = 0, enemy_drop_id_3 = 0, enemy_drop_id_4 = 0; });

RECORD(m_Quest_Map, {
  int map_id = 0, main_member_id = 0, ip_id = 0;
  std::string name{}, img_path{};
});

/// The places on a map.
RECORD(m_Asset_Quest_Point, { int point_id = 0, point_category = 0, map_id = 0, x = 0, y = 0; });

RECORD(m_Quest_Wave, { int wave_id = 0, stage_id = 0; });

RECORD(m_Asset_Battle_Bg, {
  int battle_bg_id = 0, bg_category = 0;
  std::string bg_img{};
});

// The drops and the action patterns are named by group, so one enemy can have several of each;
// enemy_param_id names a single row.
RECORD(m_Enemy, {
  int enemy_id = 0, asset_id = 0;
  std::string attribute{};
  int size = 0, enemy_drop_group_id = 0, drop_gold = 0, action_pattern_group_id = 0, enemy_param_id = 0;
});

RECORD(m_Enemy_Drop, {
  int enemy_drop_id = 0, enemy_drop_group_id = 0, drop_weight = 0, item_category = 0, item_id = 0, member_id = 0,
      amount = 0, treasure_box_type = 0;
});

// Kept apart from the enemy, so several enemies can share one set of values.
RECORD(m_Enemy_Param, { int enemy_param_id = 0, hp = 0, atk = 0, def = 0, init_turn = 0, wait_turn = 0; });

RECORD(m_Asset_Enemy_Action_Pattern, {
  int enemy_action_pattern_id = 0, action_pattern_group_id = 0, re_act = 0, is_fast = 0, action_order = 0,
      enemy_skill_id = 0, action_weight = 0;
});

// param1 and param2 are text: a number in them has to be converted where it is used.
RECORD(m_Asset_Enemy_Skill, {
  int enemy_skill_id = 0;
  std::string name{};
  int attack_buff = 0, is_talk = 0, effect_type = 0;
  std::string param1{}, param2{};
});

/// When special quests are open, by date, weekday and hour.
RECORD(m_Special, {
  int special_id = 0, special_category = 0;
  std::string open_date{}, close_date{}, dow{}, start_time{}, end_time{}, img_banner_on{}, img_banner_off{};
  int order_no = 0;
});

// Names what is given by the same four fields as QuestIncentiveBase, but has dates of its own and
// no special_id.
RECORD(m_Special_Gift, {
  int special_gift_id = 0, item_category = 0, item_id = 0, member_id = 0, amount = 0;
  std::string open_date{}, close_date{};
});

}  // namespace Zeph
