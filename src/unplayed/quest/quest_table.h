#pragma once

#include <array>
#include <chrono>
#include <string>
#include <string_view>
#include <vector>

#include "data/item_data.h"
#include "quest/data_access.h"

/// What lies beside the main stories: free quests with what may be found there, maps, and keys. No table of this
/// edition holds any.
namespace Zeph::Quest {

namespace QuestTable {

/// What can be found after a fight: an item, or a partner's card.
struct Item {
  int item_id = 0;
  int drop_id = 0;
  ItemData::Category category = ItemData::Category::None;

  /// An id that stands for nothing leaves nothing.
  static std::vector<Item> Find(const std::array<int, 4>& dropIds);
};

struct FreeQuest {
  int quest_id = 0, stage_id = 0, difficulty = 0;
  int lv = 0;    // the level that suits it
  int vit = 0;   // the stamina that it takes
  int attr = 0;  // the attribute that helps there, from 1 on
  std::vector<Item> items;

  /// The free quests that belong to a quest of the main stories.
  static std::vector<FreeQuest> Find(int mainQuestId);
};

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
