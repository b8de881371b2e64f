#pragma once

#include <condition_variable>
#include <functional>
#include <mutex>
#include <thread>

namespace engine {

/// Does beside the game what waits for the disk. Each job brings a state as a whole: of those that wait, only the
/// newest is done.
class Writer {
 public:
  /// Answers whether all is on the disk.
  using Job = std::function<bool()>;
  enum class State { Busy, Done, Failed };

  Writer() = default;
  /// What waits is still done.
  ~Writer();
  Writer(const Writer&) = delete;

  void Do(Job newest);
  /// How the last job has ended, once there is none left.
  State Now() const;
  /// Waits for that.
  void Finish();

 private:
  void Work();
  State Result() const;

  mutable std::mutex sync;
  std::condition_variable changed;
  Job waiting;
  bool isBusy = false;
  bool hasFailed = false;
  bool isEnding = false;
  std::thread thread;  // from the first job on
};

}  // namespace engine
