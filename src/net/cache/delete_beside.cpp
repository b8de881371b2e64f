/*
 * Waits for a worker's job to end, then runs exactly one of two callbacks, depending on whether it
 * failed.
 */
#include "net/cache/delete_beside.h"

namespace Zeph {

Routine DeleteBeside(ThreadManager& worker, std::function<void(ThreadManager::Job&)> job, Action successCB,
                     Action errorCB) {
  const auto work = worker.RequestWork(std::move(job));
  const auto isDone = [work] { return work->IsEnd.load(); };
  co_await Until(isDone);
  work->IsError ? errorCB() : successCB();
}

}  // namespace Zeph
