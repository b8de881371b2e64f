#include "net/cache/delete_beside.h"

#include <memory>

#include "net/cache/cache_delete_status.h"

namespace Zeph {

Routine DeleteBeside(ThreadManager& worker, std::function<void(ThreadManager::Job&)> job, Action successCB,
                     Action errorCB) {
  const auto status = std::make_shared<CacheDeleteStatus>();
  worker.RequestWork(std::move(job), {},
                     [status](ThreadManager::Job& done) { status->SetStatus(true, done.IsError ? 400 : 200); });
  const auto isDone = [status] { return status->cacheClearEnd.load(); };
  co_await Until(isDone);
  status->result == 200 ? successCB() : errorCB();
}

}  // namespace Zeph
