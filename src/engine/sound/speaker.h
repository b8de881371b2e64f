#pragma once

#include <memory>
#include <thread>

namespace engine {

class Mixer;

/// The thread that decodes, and the audio device: open while there is something to hear, and for a little longer.
class Speaker {
 public:
  explicit Speaker(std::shared_ptr<Mixer> mixer);
  /// A sound server that hangs keeps the thread: it is left behind, with all that it uses.
  ~Speaker();
  Speaker(const Speaker&) = delete;
  Speaker& operator=(const Speaker&) = delete;

  /// Call this when a sound begins or goes on.
  void Wake();
  /// Whether the device has played something since this was last asked.
  bool HasPlayed();
  /// There is no device, or it can't be opened. From then on this costs nothing to end.
  bool HasFailed() const;

 private:
  class Work;

  std::shared_ptr<Work> work;
  std::thread thread;
};

}  // namespace engine
