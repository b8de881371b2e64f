#pragma once

#include <functional>

#include "engine/base/routine.h"

namespace Zeph::Novel {

class NovelApp;
struct StoryResource;

namespace ResourceLoad {

/// Reads the pictures that a story shows first and binds its sounds. What can't be read is missing later, no more.
engine::Routine Load(NovelApp& app);

/// Makes a sheet's sounds playable, if it is there.
void Bind(const StoryResource& sheet);

/// Comes first where the game has a server, and binds the sounds when they have come.
inline std::function<engine::Routine(NovelApp&)> fetch;

}  // namespace ResourceLoad
}  // namespace Zeph::Novel
