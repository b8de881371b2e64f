/*
 * Builds lists of episodes by setting the tellers' tales against the player's rows: user_quest
 * tells whether a tale was begun, user_quest_relation whether its whole story was. GetRelationList
 * keeps the unplayed tales and adds the story's progress, while GetRelationMemory keeps the played
 * ones as Create makes them.
 */
#include "unplayed/quest/relation_lists.h"

#include "closed/storylibrary/relation_story_table.h"
#include "data/packs.h"
#include "data/user_data_pack.h"

namespace Zeph::Quest::DataAccess {

using RelationStoryTable::RelationStory;
using RelationStoryTable::RelationStoryTeller;

namespace {

/// Once begun, it counts: how it ended doesn't matter here.
bool IsPlayed(const RelationStory& tale) {
  return User().user_quest.Find(&User_Quest::quest_id, tale.quest_id) != nullptr;
}

/// An episode in a list of all: none of them waits for the one before.
RelationTaleData CreateAllStoryData(const RelationStoryTeller& teller, const RelationStory& story,
                                    const User_Quest_Relation& way) {
  RelationTaleData made = RelationTaleData::Create(teller, story);
  // Status and step belong to the story and not to the episode, so all episodes of one story get
  // the same values.
  made.is_complete = way.status == 2;
  made.step = way.active_step;
  made.is_clear = IsPlayed(story);
  return made;
}

}  // namespace

std::vector<RelationTaleData> GetRelationList() {
  std::vector<RelationTaleData> episodes;
  for (const RelationStoryTeller& teller : RelationStoryTeller::GetList()) {
    const int id = teller.story_relation_id;
    const auto way = User().user_quest_relation.Find(&User_Quest_Relation::story_relation_id, id);
    if (!way) continue;
    for (const RelationStory& tale : teller.tales) {
      RelationTaleData episode = CreateAllStoryData(teller, tale, *way);
      // Played tales are dropped, so is_clear is false in everything that is returned.
      if (!episode.is_clear) episodes.push_back(std::move(episode));
    }
  }
  return episodes;
}

std::vector<RelationTaleData> GetRelationMemory(int storyRelationId) {
  std::vector<RelationTaleData> episodes;
  for (const RelationStoryTeller& teller : RelationStoryTeller::GetList()) {
    // The search goes on after a match: tellers that share an id would all add their tales. An
    // unknown id gives an empty list.
    if (teller.story_relation_id != storyRelationId) continue;
    for (const RelationStory& tale : teller.tales) {
      if (IsPlayed(tale)) episodes.push_back(RelationTaleData::Create(teller, tale));
    }
  }
  return episodes;
}

}  // namespace Zeph::Quest::DataAccess
