#pragma once

#include <functional>

#include "engine/base/routine.h"

namespace Zeph::Novel {

class NovelApp;
struct StoryResource;

namespace ResourceLoad {

/// Reads the pictures that a story shows first and binds its sounds. A file that can't be read is simply missing
/// later.
engine::Routine Load(NovelApp& app);

/// Makes a sheet's sounds playable, if it is there.
void Bind(const StoryResource& sheet);

/// Fetches missing files from a server before that, and binds the sounds when they have come. Empty in this
/// edition.
inline std::function<engine::Routine(NovelApp&)> fetch;

}  // namespace ResourceLoad
}  // namespace Zeph::Novel
