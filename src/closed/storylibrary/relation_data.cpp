/*
 * Joins the table of relation stories with the player's own records to give the screens ready-made
 * values. RelationData sums up a whole story, RelationTaleData describes one episode. The episode
 * flags are built in layers: Create assumes a finished episode, CreateNewStoryData replaces that
 * with the player's progress as if the episode were the active one, and GetRelationEpisode
 * corrects is_active and is_open for each place in the story. Each call builds new values, so a
 * screen must ask again to see progress made since.
 */
#include "closed/storylibrary/relation_data.h"

#include <algorithm>

#include "closed/storylibrary/relation_story_table.h"
#include "data/packs.h"
#include "data/user_data_pack.h"
#include "quest/data_access.h"

namespace Zeph::Quest {

using RelationStoryTable::RelationStory;
using RelationStoryTable::RelationStoryTeller;

namespace {

// Rarity 3 gives "★★★", and 0 gives an empty text. A partner counts as met when the player's album
// has an entry for him.
RelationData::RelationMember Show(const RelationStoryTable::RelationMember& member) {
  std::string stars;
  for (int i = 0; i < member.rarity; ++i) stars += "★";
  const bool isMet = User().user_album.Find(&User_Album::member_id, member.member_id) != nullptr;
  return {member.member_id, member.rarity, stars, member.chara_name, isMet};
}

}  // namespace

// ---------------------------------------------------------------- the whole

RelationData RelationData::Create(const RelationStoryTeller& teller) {
  RelationData made{teller.story_relation_id, teller.title, teller.summary, teller.ip_title};
  // The first tale's partners stand for the whole story, so the teller must have at least one
  // tale; front() on an empty list is undefined.
  std::ranges::transform(teller.tales.front().members, std::back_inserter(made.members), Show);
  made.isComplete = std::ranges::all_of(teller.tales, DataAccess::IsClear, &RelationStory::quest_id);
  return made;
}

// Also true for a story without members, as all_of holds for an empty list.
bool RelationData::HasAllMembers() const { return std::ranges::all_of(members, &RelationMember::hadMember); }

// ---------------------------------------------------------------- an episode

RelationTaleData RelationTaleData::Create(const RelationStoryTeller& teller, const RelationStory& story) {
  // What isn't named here keeps its default, so the episode is neither active nor complete and its
  // step is 0.
  RelationTaleData made{.story_relation_id = teller.story_relation_id,
                        .title = teller.title,
                        .quest_id = story.quest_id,
                        .episode_id = story.episode_id,
                        .lv = story.lv,
                        .vit = story.vit,
                        .attr = story.attr,
                        .book_key = story.book_key,
                        .incentive_id = story.incentive_id,
                        .is_open = true,
                        .is_clear = true};
  for (const auto& stage : story.step) made.stages.push_back({stage.stage_id, stage.step, stage.category});
  for (const auto& member : story.members) made.member_id_list.push_back(member.member_id);
  return made;
}

RelationTaleData RelationTaleData::CreateNewStoryData(const RelationStoryTeller& teller, const RelationStory& story,
                                                      const User_Quest_Relation& way) {
  RelationTaleData made = Create(teller, story);
  // Status 0 leaves the episode closed, 1 opens it, and 2 marks the whole story as finished too.
  made.is_open = way.status > 0;
  made.is_complete = way.status > 1;
  made.step = way.active_step;
  made.is_clear = DataAccess::IsClear(story.quest_id);
  // Set without comparing quest ids, so a caller that passes any other episode has to correct it
  // afterwards.
  made.is_active = true;
  return made;
}

// The pointer leads into this object's own stages, so it is good only while the episode lives and
// the list isn't changed. If several stages share the step, the first one is taken.
const StepStage* RelationTaleData::GetActiveStage() const {
  const auto stage = std::ranges::find(stages, step, &StepStage::step);
  return stage == stages.end() ? nullptr : &*stage;
}

// ---------------------------------------------------------------- what the screens ask for

namespace DataAccess {

std::vector<RelationData> GetRelationStory() {
  std::vector<RelationData> stories;
  std::ranges::transform(RelationStoryTeller::GetList(), std::back_inserter(stories), RelationData::Create);
  return stories;
}

std::vector<RelationTaleData> GetRelationEpisode(int storyRelationId) {
  // Kept in a local variable because the iterator found below points into it.
  const auto tellers = RelationStoryTeller::GetList();
  const auto teller = std::ranges::find(tellers, storyRelationId, &RelationStoryTeller::story_relation_id);
  if (teller == tellers.end()) return {};
  const auto way = User().user_quest_relation.Find(&User_Quest_Relation::story_relation_id, storyRelationId);
  // A story the player hasn't begun has no record; a default one stands in, so that the loop needs
  // no null check.
  const User_Quest_Relation reached = way ? *way : User_Quest_Relation();
  std::vector<RelationTaleData> episodes;
  for (const RelationStory& tale : teller->tales) {
    RelationTaleData episode = RelationTaleData::CreateNewStoryData(*teller, tale, reached);
    episode.is_active = reached.active_quest_id == tale.quest_id;
    // Relies on quest ids rising in reading order. With active quest 12, quest 11 is open and 13
    // is closed, while 12 itself is open only if it was read or the status is exactly 1.
    episode.is_open = episode.is_active ? episode.is_clear || reached.status == 1  //
                                        : reached.active_quest_id > tale.quest_id;
    episodes.push_back(std::move(episode));
  }
  return episodes;
}

std::vector<RelationTaleData> GetRelationNew() {
  std::vector<RelationTaleData> episodes;
  for (const RelationStoryTeller& teller : RelationStoryTeller::GetList()) {
    const int id = teller.story_relation_id;
    const auto way = User().user_quest_relation.Find(&User_Quest_Relation::story_relation_id, id);
    // No record means the story hasn't been begun, so it adds nothing.
    if (!way) continue;
    for (const RelationStory& tale : teller.tales) {
      // Only the active quest can pass, and not once it has been read. That is the case
      // CreateNewStoryData assumes, so its flags are kept as they are.
      if (tale.quest_id != way->active_quest_id || IsClear(tale.quest_id)) continue;
      episodes.push_back(RelationTaleData::CreateNewStoryData(teller, tale, *way));
    }
  }
  return episodes;
}

}  // namespace DataAccess
}  // namespace Zeph::Quest
