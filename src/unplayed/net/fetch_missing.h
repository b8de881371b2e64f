#pragma once

#include <functional>

#include "core/engine.h"
#include "engine/base/routine.h"
#include "net/cache/resource_data_pack.h"

namespace Zeph {

/// Fetches files beside whatever the player does. What is missing a worker finds out; then some are asked for in
/// each frame. Ends when all of them are, and tells of each that has come.
Routine FetchMissing(std::function<ResourceDataPack::DownloadList()> findMissing, Action fileCame);

}  // namespace Zeph
