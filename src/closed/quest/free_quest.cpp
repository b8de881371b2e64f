/*
 * Joins the free quests of a main quest with their stages and drop lists, and has Item::Find look
 * up the four drops of each list. There is one entry for each drop list: a quest with two of them
 * appears twice, one with none not at all.
 */
#include "closed/quest/free_quest.h"

#include "data/master_data_pack.h"
#include "data/packs.h"
#include "data/partners/member.h"
#include "quest/data_access.h"

namespace Zeph::Quest::QuestTable {

std::vector<Item> Item::Find(const std::array<int, 4>& dropIds) {
  std::vector<Item> items;
  for (const int id : dropIds) {
    const auto drop = Master().m_enemy_drop.Find(&m_Enemy_Drop::enemy_drop_id, id);
    if (!drop) continue;
    const ItemData::Category category = ItemData::GetCategory(drop->item_category);
    // For a partner item_id holds the member_id of the card, so the category must be read before
    // the id. drop_id keeps the id of the drop row.
    items.push_back({category == ItemData::Category::Partner ? drop->member_id : drop->item_id, id, category});
  }
  return items;
}

std::vector<FreeQuest> FreeQuest::Find(int mainQuestId) {
  std::vector<FreeQuest> found;
  for (const m_Quest_Free& quest : Master().m_quest_free) {
    const auto stage = DataAccess::GetStage(quest.quest_id);
    // The stage is used without a further test below, so a quest that has none must be skipped
    // here.
    if (quest.main_quest_id != mainQuestId || !stage) continue;
    for (const m_Quest_Dropcomp& drops : Master().m_quest_dropcomp) {
      if (drops.quest_id != quest.quest_id) continue;
      found.push_back({.quest_id = quest.quest_id,
                       .stage_id = stage->stage_id,
                       .difficulty = stage->difficulty,
                       .lv = stage->recommended_lv,
                       .vit = stage->spend,
                       .attr = Model::Member::GetAttributeId(stage->recommended_attr),
                       .items = Item::Find({drops.enemy_drop_id_1, drops.enemy_drop_id_2, drops.enemy_drop_id_3,
                                            drops.enemy_drop_id_4})});
    }
  }
  return found;
}

}  // namespace Zeph::Quest::QuestTable
