#include "closed/storylibrary/relation_story_table.h"

#include <algorithm>
#include <array>
#include <utility>

#include "core/config/member.h"
#include "core/config/quest.h"
#include "data/master_data_pack.h"
#include "data/packs.h"
#include "data/partners/member.h"

namespace Zeph::Quest::RelationStoryTable {
namespace {

std::vector<RelationMember> GetMembers(const m_Story_Relation& story) {
  const std::array ids{story.member_id_1, story.member_id_2, story.member_id_3, story.member_id_4};
  std::vector<RelationMember> members;
  for (const m_Member& card : Master().m_member) {
    const bool isPartner = card.member_category == static_cast<int>(GameConfig::Member::Category::PARTNER);
    if (!isPartner || std::ranges::find(ids, card.member_id) == ids.end()) continue;
    if (auto member = RelationMember::Of(card)) members.push_back(std::move(*member));
  }
  return members;
}

}  // namespace

std::vector<RelationStoryStep> RelationStoryStep::GetStep(int questId) {
  std::vector<RelationStoryStep> steps;
  for (const m_Quest_Stage& stage : Master().m_quest_stage) {
    if (stage.quest_id != questId) continue;
    steps.push_back({stage.stage_id, stage.step, stage.stage_category, stage.recommended_lv, stage.spend,
                     stage.recommended_attr});
  }
  std::ranges::stable_sort(steps, {}, &RelationStoryStep::step);
  return steps;
}

RelationStory RelationStory::GetStory(const m_Quest_Relation& episode, const m_Story_Relation& story) {
  RelationStory made{.quest_id = episode.quest_id,
                     .episode_id = episode.episode_id,
                     .book_key = episode.book_key,
                     .incentive_id = episode.incentive_id,
                     .members = GetMembers(story),
                     .step = RelationStoryStep::GetStep(episode.quest_id)};
  const auto fight = std::ranges::find(made.step, int(GameConfig::Quest::Battle), &RelationStoryStep::category);
  if (fight == made.step.end()) return made;
  made.isNovelOnly = false;
  made.lv = fight->lv;
  made.vit = fight->vit;
  made.attr = Model::Member::GetAttributeId(fight->attr);
  return made;
}

std::vector<RelationStoryTeller> RelationStoryTeller::GetList() {
  std::vector<RelationStoryTeller> tellers;
  for (const m_Quest_Relation& episode : Master().m_quest_relation) {
    const int id = episode.story_relation_id;
    const auto story = Master().m_story_relation.Find(&m_Story_Relation::story_relation_id, id);
    if (!story) continue;
    auto teller = std::ranges::find(tellers, id, &RelationStoryTeller::story_relation_id);
    if (teller == tellers.end()) teller = tellers.insert(teller, {id, story->name, story->about, story->title});
    teller->tales.push_back(RelationStory::GetStory(episode, *story));
  }
  return tellers;
}

}  // namespace Zeph::Quest::RelationStoryTable
