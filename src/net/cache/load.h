#pragma once

#include <chrono>
#include <functional>
#include <future>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "core/thread_manager.h"
#include "engine/app.h"
#include "engine/base/log.h"
#include "engine/base/routine.h"
#include "engine/base/signal.h"

namespace Zeph {

/// One of a few workers, each in its turn: the pictures of a page are decoded side by side.
ThreadManager& NextWorker();

/// Something that a worker makes while the game goes on. A routine waits for it:
///
///   const auto load = Load<Texture>::Begin(name, [...] { return ...; });
///   const std::shared_ptr<Texture> texture = co_await load;
///
/// It comes on a later frame; what throws gives none and is logged once, if anybody waits. The worker never frees
/// what it has made.
template <class T>
class Load {
 public:
  using Made = std::shared_ptr<T>;

  /// When the same thing is being loaded already, this answers that load.
  static std::shared_ptr<Load> Begin(const std::string& name, std::function<Made()> make,
                                     ThreadManager& worker = NextWorker()) {
    auto& loads = UnderWay();
    // Who still waits for one that has ended shares it.
    std::erase_if(loads, [](const auto& load) { return load.use_count() == 1 && load->HasEnded(); });
    for (const auto& load : loads) {
      if (load->name == name) return load;
    }
    loads.push_back(BeginOwn(name, std::move(make), worker));
    return loads.back();
  }

  /// A load that nobody shares, for callers who change the result.
  static std::shared_ptr<Load> BeginOwn(const std::string& name, std::function<Made()> make,
                                        ThreadManager& worker = NextWorker()) {
    const auto task = std::make_shared<std::packaged_task<Made()>>(std::move(make));
    const auto begun = std::make_shared<Load>(name, task->get_future());
    worker.RequestWork([task](ThreadManager::Job&) { (*task)(); });
    return begun;
  }

  Load(std::string loadName, std::future<Made> result) : name(std::move(loadName)), coming(std::move(result)) {}

  /// Asked once a frame.
  bool HasCome() {
    if (engine::App::Get().waitsForWorkers && coming.valid()) coming.wait();
    if (!IsDone()) return false;
    if (coming.valid()) engine::Attempt(name, [this] { made = coming.get(); });
    std::erase_if(UnderWay(), [this](const auto& load) { return load.get() == this; });
    return true;
  }
  const Made& Result() const { return made; }

 private:
  static std::vector<std::shared_ptr<Load>>& UnderWay() {
    static std::vector<std::shared_ptr<Load>> loads;
    return loads;
  }

  /// For one that nobody waits for any more: its failure is no news, and would come at any time.
  bool HasEnded() {
    if (!IsDone()) return false;
    try {
      if (coming.valid()) made = coming.get();
    } catch (const std::exception&) {
    }
    return true;
  }

  /// Its result can be taken over, or has been.
  bool IsDone() const {
    return !coming.valid() || coming.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
  }

  const std::string name;
  std::future<Made> coming;
  Made made;
};

/// Waits at least until the next frame, so that nothing is answered inside the call that asked for it.
template <class T>
struct WaitForLoad {
  std::shared_ptr<Load<T>> load;
  bool await_ready() const { return false; }
  void await_suspend(engine::RoutineBody body) const {
    body.promise().state->isReady = [load = load](double) { return load->HasCome(); };
  }
  std::shared_ptr<T> await_resume() const { return load->Result(); }
};
template <class T>
WaitForLoad<T> operator co_await(std::shared_ptr<Load<T>> load) {
  return {std::move(load)};
}

}  // namespace Zeph
