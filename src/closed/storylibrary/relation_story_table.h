#pragma once

#include <string>
#include <vector>

#include "core/config/quest.h"
#include "quest/chara_story_data.h"

namespace Zeph {
struct m_Quest_Relation;
struct m_Story_Relation;
}  // namespace Zeph

/// Stories between two to four partners, as the tables have them. This edition has none.
namespace Zeph::Quest::RelationStoryTable {

/// A stage of an episode.
struct RelationStoryStep {
  int stage_id = 0, step = 0;
  int category = 0;     // a GameConfig::Quest::StageCategory
  int lv = 0, vit = 0;  // the level that suits a fight, and the stamina that it takes
  std::string attr{};   // the attribute that helps there: R, B, G, Y or P

  /// In the order in which they are played.
  static std::vector<RelationStoryStep> GetStep(int questId);
};

/// A partner in a story, without his own ones.
using RelationMember = CharaStoryData;

/// An episode: one quest.
struct RelationStory {
  int quest_id = 0, episode_id = 0;
  int book_key = 0;  // so many keys open it
  int incentive_id = 0;
  std::vector<RelationMember> members{};  // in the order of the cards' table
  std::vector<RelationStoryStep> step{};
  bool isNovelOnly = true;
  int lv = 0, vit = 0, attr = 0;  // the values of the first fight

  static RelationStory GetStory(const m_Quest_Relation& episode, const m_Story_Relation& story);
};

struct RelationStoryTeller {
  int story_relation_id = 0;
  std::string title{}, summary{}, ip_title{};
  std::vector<RelationStory> tales{};  // never empty

  /// In the order of their first episodes.
  static std::vector<RelationStoryTeller> GetList();
};

}  // namespace Zeph::Quest::RelationStoryTable
