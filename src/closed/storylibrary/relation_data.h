#pragma once

#include <string>
#include <vector>

namespace Zeph {
struct User_Quest_Relation;
}

/// Stories between partners, with how far the player has read them.
namespace Zeph::Quest {

namespace RelationStoryTable {
struct RelationStory;
struct RelationStoryTeller;
}  // namespace RelationStoryTable

/// One such story as a whole.
struct RelationData {
  struct RelationMember {
    int member_id = 0, rarity = 0;
    std::string rarity_str{}, chara_name{};
    bool hadMember = false;  // the player has met this partner
  };

  int story_relation_id = 0;
  std::string title{}, summary{}, ip_title{};
  std::vector<RelationMember> members{};
  bool isComplete = false;  // every episode was read

  static RelationData Create(const RelationStoryTable::RelationStoryTeller& teller);
  bool HasAllMembers() const;
};

struct StepStage {
  int stage_id = 0, step = 0, stage_category = 0;
};

/// An episode.
struct RelationTaleData {
  int story_relation_id = 0;
  std::string title{};  // the title of the whole story
  int quest_id = 0, episode_id = 0;
  std::vector<StepStage> stages{};
  int lv = 0, vit = 0, attr = 0;
  int book_key = 0;  // so many keys open it
  int incentive_id = 0;
  std::vector<int> member_id_list{};
  bool is_open = false, is_complete = false;  // it can be read; the whole story has been finished
  int step = 0;                               // the step that the player has reached
  bool is_clear = false, is_active = false;   // it was read; it is the next one

  /// The episode for a player who has read it.
  static RelationTaleData Create(const RelationStoryTable::RelationStoryTeller& teller,
                                 const RelationStoryTable::RelationStory& story);
  /// The next episode of a player who has reached this step.
  static RelationTaleData CreateNewStoryData(const RelationStoryTable::RelationStoryTeller& teller,
                                             const RelationStoryTable::RelationStory& story,
                                             const User_Quest_Relation& way);
  /// The stage that is played next, or none.
  const StepStage* GetActiveStage() const;
};

namespace DataAccess {

std::vector<RelationData> GetRelationStory();
/// An episode is open when it lies behind the player, or when it is the next one and was set free.
std::vector<RelationTaleData> GetRelationEpisode(int storyRelationId);
/// The next episode of each story that the player has begun.
std::vector<RelationTaleData> GetRelationNew();

}  // namespace DataAccess
}  // namespace Zeph::Quest
