/*
 * Answers from the master tables, which it searches anew at each call. A map without points or a
 * partner without maps gives an empty list, and a missing key item gives 0.
 */
#include "unplayed/quest/quest_table.h"

#include <algorithm>

#include "core/utility_date_time.h"
#include "data/item_data.h"
#include "data/master_data_pack.h"
#include "data/packs.h"
#include "data/partners/member.h"

namespace Zeph::Quest {
namespace QuestTable {

std::vector<MapPlace> MapPlace::GetList(int mapId) {
  std::vector<MapPlace> places;
  for (const m_Asset_Quest_Point& point : Master().m_asset_quest_point) {
    if (point.map_id == mapId) places.push_back({point.point_id, point.x, point.y});
  }
  // Stable, so that places with the same point_id keep the order of the table.
  std::stable_sort(places.begin(), places.end(),
                   [](const MapPlace& one, const MapPlace& other) { return one.point_id < other.point_id; });
  return places;
}

std::vector<MemberMap> MemberMap::GetList(MainMemberId partner) {
  std::vector<MemberMap> maps;
  // A partner whom GetMainChara doesn't know gets no maps, even if rows of the table name him.
  if (!DataAccess::GetMainChara(partner)) return maps;
  for (const m_Quest_Map& map : Master().m_quest_map) {
    // The map's own name goes into ip_name.
    if (MainMemberId{map.main_member_id} == partner) maps.push_back({partner, map.map_id, map.ip_id, map.name});
  }
  return maps;
}

}  // namespace QuestTable

namespace DataAccess {

int GetBookKeyID() {
  const auto key = Master().m_item.Find(&m_Item::item_category, static_cast<int>(ItemData::Category::StoryKey));
  return key ? key->item_id : 0;
}

int GetAttr(std::string_view attr) { return Model::Member::GetAttributeId(attr); }

std::chrono::weekday GetDow(std::string_view dow) {
  return UtilityDateTime::GetWeek(dow).value_or(std::chrono::Monday);
}

}  // namespace DataAccess
}  // namespace Zeph::Quest
