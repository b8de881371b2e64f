#pragma once

#include <vector>

#include "quest/chara_story_data.h"

/// The player's cards by their stories. The game's pages use UserModel instead.
namespace Zeph::Quest::DataAccess {

/// One entry a card, with the route that it is reading and no other.
std::vector<CharaStoryData> GetStoryUserMember();
/// Those whose next episode can be read.
std::vector<CharaStoryData> GetNewStoryMember();

}  // namespace Zeph::Quest::DataAccess
