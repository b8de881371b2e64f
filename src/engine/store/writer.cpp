#include "engine/store/writer.h"

#include <utility>

#include "engine/base/log.h"

namespace engine {

Writer::~Writer() {
  {
    const std::lock_guard lock(sync);
    isEnding = true;
  }
  changed.notify_all();
  if (thread.joinable()) thread.join();
}

void Writer::Do(Job newest) {
  {
    const std::lock_guard lock(sync);
    waiting.swap(newest);  // what the older one holds is freed outside the lock
  }
  changed.notify_all();
  if (!thread.joinable()) thread = std::thread([this] { Work(); });
}

void Writer::Work() {
  std::unique_lock lock(sync);
  while (true) {
    changed.wait(lock, [this] { return waiting || isEnding; });
    if (!waiting) return;
    Job job = std::exchange(waiting, nullptr);
    isBusy = true;
    lock.unlock();
    bool isDone = false;
    Attempt("Writing", [&] { isDone = job(); });
    job = nullptr;
    lock.lock();
    isBusy = false;
    hasFailed = !isDone;
    changed.notify_all();
  }
}

Writer::State Writer::Result() const {
  if (waiting || isBusy) return State::Busy;
  return hasFailed ? State::Failed : State::Done;
}

Writer::State Writer::Now() const {
  const std::lock_guard lock(sync);
  return Result();
}

void Writer::Finish() {
  std::unique_lock lock(sync);
  changed.wait(lock, [this] { return Result() != State::Busy; });
}

}  // namespace engine
