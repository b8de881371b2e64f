#include "core/thread_manager.h"

#include <deque>
#include <list>
#include <mutex>
#include <thread>

#include "engine/base/log.h"

namespace Zeph {
namespace {

std::atomic<bool> isEnding = false;

/// The threads of all runners. Whoever asked for their work may be gone; the program's end waits for them.
class Workers {
 public:
  static Workers& All() {
    static Workers workers;
    return workers;
  }
  ~Workers() { isEnding = true; }

  void Start(std::function<void()> work) {
    const std::lock_guard lock(sync);
    threads.remove_if([](const Worker& worker) { return worker.isDone->load(); });
    const auto isDone = std::make_shared<std::atomic<bool>>(false);
    threads.push_back({isDone, std::jthread([work = std::move(work), isDone] {
                         work();
                         *isDone = true;
                       })});
  }

 private:
  struct Worker {
    std::shared_ptr<std::atomic<bool>> isDone;
    std::jthread thread;
  };
  std::mutex sync;
  std::list<Worker> threads;
};

void Do(ThreadManager::Job& job) {
  if (!engine::Attempt("A job", [&] { job.Method(job); })) job.IsError = true;
  job.IsEnd = true;
  if (job.CallBack) engine::Attempt("A job's callback", [&] { job.CallBack(job); });
}

}  // namespace

struct ThreadManager::Queue {
  std::mutex sync;
  std::deque<std::shared_ptr<Job>> jobs;  // not yet started
  bool isThreadDoing = false;

  /// The next job; none lets the thread end. A job that comes later finds that, and starts another thread.
  std::shared_ptr<Job> Next() {
    const std::lock_guard lock(sync);
    isThreadDoing = !jobs.empty() && !isEnding;
    if (!isThreadDoing) return nullptr;
    const auto next = std::move(jobs.front());
    jobs.pop_front();
    return next;
  }
};

ThreadManager::ThreadManager() : queue(std::make_shared<Queue>()) {}

ThreadManager::~ThreadManager() { Cancel(); }

std::shared_ptr<const ThreadManager::Job> ThreadManager::RequestWork(std::function<void(Job&)> method,
                                                                     std::map<std::string, std::any> dict,
                                                                     std::function<void(Job&)> callback) {
  const auto job = std::make_shared<Job>();
  job->Method = std::move(method);
  job->CallBack = std::move(callback);
  job->Dict = std::move(dict);
  const std::lock_guard lock(queue->sync);
  queue->jobs.push_back(job);
  if (!queue->isThreadDoing) {
    Workers::All().Start([from = queue] {
      while (const auto next = from->Next()) Do(*next);
    });
    queue->isThreadDoing = true;
  }
  return job;
}

void ThreadManager::Cancel() {
  std::deque<std::shared_ptr<Job>> dropped;  // what they hold is freed outside the lock
  const std::lock_guard lock(queue->sync);
  dropped.swap(queue->jobs);
}

bool ThreadManager::IsProgramEnding() { return isEnding; }

}  // namespace Zeph
