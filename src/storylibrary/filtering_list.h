#pragma once

#include <vector>

#include "core/engine.h"
#include "data/stills/still_list_filter.h"
#include "quest/chara_story_data.h"

/// Which partners the page of all partners shows. The filter is kept as long as the game runs.
namespace Zeph::Quest::Memory::Partner::Top::FilteringList {

StillListFilter& Kept();
/// The partners who pass the filter, in their order.
std::vector<CharaStoryData> Filtering(const StillListFilter& condition, std::vector<CharaStoryData> partners);
/// Lets the player change the filter. The action runs when he searches.
void CreateModal(Action searched);

}  // namespace Zeph::Quest::Memory::Partner::Top::FilteringList
