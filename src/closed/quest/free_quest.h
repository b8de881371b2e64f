#pragma once

#include <array>
#include <vector>

#include "data/item_data.h"

/// Quests beside the main stories. No table of this edition holds any.
namespace Zeph::Quest::QuestTable {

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

}  // namespace Zeph::Quest::QuestTable
