/*
 * Rows that say what a player has to do and what is given for it. Missions and album goals name a
 * reward by incentive_id, which several rows of an incentive table can share, so one goal can give
 * several things. Each such row describes one thing by category, item, partner and amount.
 */
#pragma once

#include "data/records/record.h"

namespace Zeph {

/// A mission: what to do, how often, and for which reward.
RECORD(MissionBase, {
  int mission_id = 0, mission_group_id = 0;
  std::string title{};
  int action_id = 0;
  std::string param1{}, param2{}, param3{};
  int norma = 0, incentive_id = 0;
});

RECORD(m_Login_Bonus, {
  int login_bonus_id = 0, login_bonus_category = 0, login_bonus_parent_id = 0;
  std::string login_bonus_title{}, login_bonus_message{}, open_date{}, close_date{};
  int effect_type = 0, order_no = 0, repeat_flg = 0;
});

// Rows are gathered by login_bonus_incentive_group_id here, in place of an incentive_id.
RECORD(m_Login_Bonus_Incentive, {
  int login_bonus_incentive_id = 0, login_bonus_incentive_group_id = 0, item_category = 0, item_id = 0,
      member_id = 0, amount = 0;
});

RECORD(m_Mission_Action, {
  int action_id = 0;
  std::string name{}, about{};
});

// Not a MissionBase: it has action and one numeric target, which starts at -1, where the others
// have action_id and three text parameters.
RECORD(m_Mission_Beginner, {
  int mission_id = 0, action = 0, target = -1, norma = 0;
  std::string name{}, about{};
  int incentive_id = 0;
});

// Daily, weekly and total missions differ in type only, so each fills its own table.
struct m_Mission_Daily : MissionBase {};

struct m_Mission_Weekly : MissionBase {};

struct m_Mission_Total : MissionBase {};

RECORD(m_Mission_Incentive, {
  int mission_incentive_id = 0, incentive_id = 0, item_category = 0, item_id = 0, member_id = 0, amount = 0;
});

RECORD(m_Album_Incentive, {
  int album_incentive_id = 0, incentive_id = 0, item_category = 0, item_id = 0, member_id = 0, amount = 0;
});

// album_id and amount make the goal, and m_Album_Incentive holds what incentive_id gives.
RECORD(m_Album_Member, { int album_id = 0, amount = 0, incentive_id = 0; });

RECORD(m_Album_Novel, { int album_id = 0, amount = 0, incentive_id = 0; });

// Has no incentive_id or group, so each row stands alone.
RECORD(m_Birthday_Incentive,
       { int birthday_incentive_id = 0, item_category = 0, item_id = 0, member_id = 0, amount = 0; });

RECORD(m_Commu_Incentive, {
  int commu_incentive_id = 0, incentive_id = 0, item_category = 0, item_id = 0, member_id = 0, amount = 0;
});

}  // namespace Zeph
