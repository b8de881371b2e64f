/*
 * Hands the job to a worker, waits in a coroutine for its end flag, then calls exactly one of the
 * callbacks.
 */
#include "net/cache/wait_delete_cache_end.h"

namespace Zeph {

Routine WaitDeleteCacheEnd(ThreadManager& worker, std::function<void(ThreadManager::Job&)> job, Action successCB,
                           Action errorCB) {
  const auto work = worker.RequestWork(std::move(job));
  const auto isDone = [work] { return work->IsEnd.load(); };
  co_await Until(isDone);
  work->IsError ? errorCB() : successCB();
}

}  // namespace Zeph
