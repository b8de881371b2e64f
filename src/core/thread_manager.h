#pragma once

#include <any>
#include <atomic>
#include <functional>
#include <map>
#include <memory>
#include <string>

namespace Zeph {

/// Runs slow work beside the game, one job at a time, in the order asked for. Its thread exists only while there
/// are jobs.
///
/// A job may outlast who asked for it. So neither its method nor its callback touches a page or any other Object:
/// they work on the job, or on a record that they share, and a routine on the main thread looks at its flags.
class ThreadManager {
 public:
  struct Job {
    /// The method has ended, well or not.
    std::atomic<bool> IsEnd = false;
    /// Set by the method, or because it threw.
    std::atomic<bool> IsError = false;
    /// For the method to count its progress.
    std::atomic<int> Count = 0;
    std::function<void(Job&)> Method;
    /// Runs once after the method, on the same thread.
    std::function<void(Job&)> CallBack;
    std::map<std::string, std::any> Dict;
  };

  ThreadManager();
  /// Cancels what hasn't started.
  ~ThreadManager();
  ThreadManager(const ThreadManager&) = delete;
  ThreadManager& operator=(const ThreadManager&) = delete;

  std::shared_ptr<const Job> RequestWork(std::function<void(Job&)> method,
                                         std::map<std::string, std::any> dict = {},
                                         std::function<void(Job&)> callback = {});
  /// Drops every job that hasn't started. The running one goes on to its end, with its callback.
  void Cancel();

  /// The program can only end when no job runs. A job that waits for something asks this, and gives up.
  static bool IsProgramEnding();

 private:
  struct Queue;
  std::shared_ptr<Queue> queue;
};

}  // namespace Zeph
