/*
 * Rows of events, keyed by event_id or reached through a quest: m_Event_Quest leads to its stages
 * by quest_id, and a stage to its waves by stage_id. Several tables repeat those for ordinary
 * quests, enemies and items with other columns added. QuestIncentiveBase is declared in battles.h,
 * which has to be included before this header, as master_tables.h does.
 */
#pragma once

#include "data/records/record.h"

/// Stories and rewards for a while. No such table ships with this edition.
namespace Zeph {

// Play, banner, story and rewards each have dates of their own, so one can end while another goes
// on.
RECORD(m_Event, {
  int event_id = 0, event_type = 0;
  std::string play_open_date{}, play_close_date{}, banner_open_date{}, banner_close_date{}, incentive_close_date{},
      img_banner_open{}, img_banner_close{}, news_link{};
  int order_no = 0;
  std::string story_open_date{};
  int sub_tutorial_group_id = 0;
});

RECORD(m_Event_Param, {
  int event_id = 0;
  std::string title{};
});

RECORD(m_Event_Album, { int event_id = 0, quest_id = 0, quest_incentive_id = 0; });

// The time is limited three times over, as in m_Special: by dates, by weekday and by hours, all
// held as text.
RECORD(m_Event_Bonus_Time, {
  int event_bonus_id = 0, event_id = 0, ratio = 0;
  std::string start_date{}, end_date{}, dow{}, start_time{}, end_time{};
});

/// The partners in an event's archive, and below its stories.
RECORD(m_Event_Book_Room, { int event_id = 0, member_id = 0; });

RECORD(m_Event_Book_Room_Novel, {
  int event_id = 0, stage_id = 0;
  std::string title{};
  int order_no = 0, item_category = 0, item_id = 0, amount = 0;
});

// The fields of m_Enemy with min_point and max_point added. Patterns and values have no event
// tables of their own, though its ids name them.
RECORD(m_Event_Enemy, {
  int enemy_id = 0, asset_id = 0;
  std::string attribute{};
  int size = 0, enemy_drop_group_id = 0, drop_gold = 0, min_point = 0, max_point = 0, action_pattern_group_id = 0,
      enemy_param_id = 0;
});

RECORD(m_Event_Enemy_Drop, {
  int enemy_drop_id = 0, enemy_drop_group_id = 0, drop_weight = 0, item_category = 0, item_id = 0, member_id = 0,
      amount = 0, treasure_box_type = 0, loop_drop_flg = 0;
});

// Rows can share a group through event_incentive_group_id, while m_Event_Point and
// m_Event_Member_Exp name an event_incentive_id.
RECORD(m_Event_Incentive, {
  int event_id = 0, event_incentive_id = 0, event_incentive_group_id = 0, item_category = 0, item_id = 0,
      member_id = 0, amount = 0;
});

// Repeats the fields of ItemBase without deriving from it, so a column added there does not appear
// here.
RECORD(m_Event_Item, {
  int item_id = 0, item_group_id = 0, item_category = 0, event_id = 0;
  std::string name{}, about{};
  int limit_amount = 0, param1 = 0, param2 = 0, param3 = 0;
  std::string open_date{}, close_date{};
});

RECORD(m_Event_Member, { int event_member_id = 0, event_id = 0, member_id = 0, ratio = 0; });

RECORD(m_Event_Member_Exp,
       { int event_member_exp_id = 0, event_id = 0, lv = 0, exp = 0, event_incentive_id = 0, pickup_flg = 0; });

RECORD(m_Event_Point,
       { int event_point_id = 0, event_id = 0, commu_flg = 0, point = 0, event_incentive_id = 0, pickup_flg = 0; });

RECORD(m_Event_Quest, {
  int event_quest_id = 0, event_id = 0, quest_id = 0, open_quest_id = 0, close_quest_id = 0, quest_category = 0;
  std::string name{}, about{};
  int incentive_first_flg = 0, incentive_id = 0;
});

// recommended_lv, spend and ip_id start at -1 and the other numbers at 0, so in these three a 0
// from the data differs from a column that was not filled.
RECORD(m_Event_Quest_Stage, {
  int stage_id = 0, quest_id = 0, open_stage_id = 0, close_stage_id = 0, step = 0, stage_category = 0, novel_id = 0,
      battle_bg_id = 0, difficulty = 0;
  std::string recommended_attr{};
  int recommended_lv = -1, spend = -1, user_exp = 0, member_exp = 0, ip_id = -1;
});

RECORD(m_Event_Quest_Wave, { int wave_id = 0, stage_id = 0; });

RECORD(m_Event_Quest_Dropcomp,
       { int quest_id = 0, enemy_drop_id_1 = 0, enemy_drop_id_2 = 0, enemy_drop_id_3 = 0, enemy_drop_id_4 = 0; });

// Has the fields of m_Quest_Incentive but is another type, and fills a table of its own.
struct m_Event_Quest_Incentive : QuestIncentiveBase {};

/// An event of giving.
RECORD(m_Event_Type003, {
  int event_id = 0, member_id = 0, item_group_id = 0;
  std::string give_button_text{}, give_text{};
});

RECORD(m_Asset_Event_Lv_Effect, {
  int event_id = 0, lv_start = 0, lv_end = 0;
  std::string img_bg{}, effect_type{};
});

}  // namespace Zeph
