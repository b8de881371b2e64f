#pragma once

#include "core/engine.h"
#include "engine/base/routine.h"
#include "net/cache/resource_data_pack.h"

namespace Zeph {

class ProgressController;

/// Fetches files beside whatever the player does, and ends when the last one is there. Before a large download he
/// is asked. Then some files are asked for in each frame, and the bar counts those that have come.
Routine FetchMissing(ResourceDataPack::DownloadList missing, Ref<ProgressController> progress);

}  // namespace Zeph
