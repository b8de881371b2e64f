#pragma once

#include <vector>

#include "closed/storylibrary/relation_data.h"

/// Other lists of the stories between partners.
namespace Zeph::Quest::DataAccess {

/// All episodes of the stories that the player has begun, without those that he has read.
std::vector<RelationTaleData> GetRelationList();
/// What he has read of one.
std::vector<RelationTaleData> GetRelationMemory(int storyRelationId);

}  // namespace Zeph::Quest::DataAccess
