#pragma once

#include "core/engine.h"
#include "engine/base/routine.h"
#include "net/cache/resource_data_pack.h"

namespace Zeph {

class ProgressController;

/// Fetches files beside whatever the player does, some in each frame, and ends when the last one is there. The
/// action runs for each that has come.
Routine FetchFiles(ResourceDataPack::DownloadList missing, Action fileCame = {});
/// The same with a bar that counts them. Before a large download the player is asked.
Routine FetchMissing(ResourceDataPack::DownloadList missing, Ref<ProgressController> progress);

}  // namespace Zeph
