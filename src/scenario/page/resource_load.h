#pragma once

#include "engine/base/routine.h"

namespace Zeph::Novel {

class NovelApp;

namespace ResourceLoad {

/// Reads the pictures that a story shows first and binds its sounds. What can't be read is missing later, no more.
engine::Routine Load(const NovelApp& app);

}  // namespace ResourceLoad
}  // namespace Zeph::Novel
