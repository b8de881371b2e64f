#pragma once

#include <optional>
#include <vector>

#include "scenario/state/novel_state.h"

namespace Zeph::Novel::NovelReducers {

/// What an action makes of a state; none when nothing changes.
std::optional<NovelState> Scripts(const NovelState& state, const ScenarioAction& action);

/// The label at which an "if" goes on. Without a usable value it takes its first way.
std::string BranchTarget(const Tag& branching, const std::vector<int>& branches);

}  // namespace Zeph::Novel::NovelReducers
