#pragma once

#include <functional>

#include "core/engine.h"
#include "core/thread_manager.h"
#include "engine/base/routine.h"

namespace Zeph {

/// Runs a deletion on a worker thread and tells whether it worked, unless the routine's owner is gone by then.
Routine WaitDeleteCacheEnd(ThreadManager& worker, std::function<void(ThreadManager::Job&)> job, Action successCB,
                           Action errorCB);

}  // namespace Zeph
