/*
 * Gives five record types their fields, where numbers begin at 0 and texts empty; four of them
 * open alike, with an id, lv, need_amount and img, and differ in what follows.
 */
#pragma once

#include "data/records/record.h"

/// The buildings of a town that players share. No such table ships with this edition.
namespace Zeph {

RECORD(m_Commu_Facility_Cottage, {
  int cottage_id = 0, lv = 0, need_amount = 0;
  std::string img{};
  int member_limit = 0;
});

RECORD(m_Commu_Facility_Fountain, {
  int fountain_id = 0, lv = 0, need_amount = 0;
  std::string img{};
  int cure_time = 0, fountain_incentive_group_id = 0;
});

RECORD(m_Commu_Facility_Library, {
  int library_id = 0, lv = 0, need_amount = 0;
  std::string img{};
  int max_hp = 0;
});

RECORD(m_Commu_Facility_Meetingplace, {
  int meetingplace_id = 0, lv = 0, need_amount = 0;
  std::string img{};
  int pointup_rate = 0;
});

// Unlike the four above, it has no img or need_amount, and names its building by
// facility_category.
RECORD(m_Commu_Facility_Visitor, {
  int commu_facility_visitor_id = 0, facility_category = 0, lv = 0, partner_member_id = 0, partner_quest_id = 0,
      partner_weight = 0, partner_incentive_group_id = 0, partner_incentive_weight = 0;
});

}  // namespace Zeph
