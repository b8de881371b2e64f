#pragma once

#include <chrono>
#include <string>
#include <string_view>
#include <vector>

#include "quest/data_access.h"

/// What lies beside the main stories: maps and keys. No table of this edition holds any.
namespace Zeph::Quest {

namespace QuestTable {

struct MapPlace {
  int point_id = 0, x = 0, y = 0;

  /// In the order of their ids.
  static std::vector<MapPlace> GetList(int mapId);
};

struct MemberMap {
  MainMemberId main_member_id{};
  int map_id = 0, ip_id = 0;
  std::string ip_name;

  static std::vector<MemberMap> GetList(MainMemberId partner);
};

}  // namespace QuestTable

namespace DataAccess {

/// The item that opens stories; 0 when there is none.
int GetBookKeyID();

/// R, B, G, Y and P are 1 to 5, anything else is 0.
int GetAttr(std::string_view attr);
/// The day on which a quest is open, by a mask as UtilityDateTime has it. Monday without one.
std::chrono::weekday GetDow(std::string_view dow);

}  // namespace DataAccess
}  // namespace Zeph::Quest
