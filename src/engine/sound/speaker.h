#pragma once

#include <atomic>
#include <condition_variable>
#include <mutex>
#include <thread>

namespace engine {

class Mixer;

/// The thread that decodes, and the audio device: open while there is something to hear, and for a little longer.
class Speaker {
 public:
  explicit Speaker(Mixer& mixer);
  ~Speaker();
  Speaker(const Speaker&) = delete;
  Speaker& operator=(const Speaker&) = delete;

  /// Call this when a sound begins or goes on.
  void Wake();
  /// There is no device, or it can't be opened. From then on this costs nothing to end.
  bool HasFailed() const { return hasFailed; }

 private:
  void Run();
  bool OpenDevice();
  void CloseDevice();

  Mixer& mixer;
  unsigned device = 0;
  std::mutex guard;
  std::condition_variable woken;
  bool isWoken = false;
  bool isLeaving = false;
  std::atomic<bool> hasFailed{false};
  std::thread thread;  // last: it uses all the others
};

}  // namespace engine
