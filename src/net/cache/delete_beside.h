#pragma once

#include <functional>

#include "core/engine.h"
#include "core/thread_manager.h"
#include "engine/base/routine.h"

namespace Zeph {

/// Runs a deletion on a worker and tells how it went, for as long as the routine's owner lives.
Routine DeleteBeside(ThreadManager& worker, std::function<void(ThreadManager::Job&)> job, Action successCB,
                     Action errorCB);

}  // namespace Zeph
