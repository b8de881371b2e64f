#pragma once

#include <memory>
#include <thread>

namespace engine {

class Mixer;

/// The thread that decodes, and the audio device: open while there is something to hear, and for a little longer.
/// One that is missing is looked for every few seconds, as long as it would be heard.
class Speaker {
 public:
  explicit Speaker(std::shared_ptr<Mixer> mixer);
  ~Speaker();
  Speaker(const Speaker&) = delete;
  Speaker& operator=(const Speaker&) = delete;

  /// Call this when a sound begins or goes on.
  void Wake();
  /// Whether the device has played something since this was last asked.
  bool HasPlayed();
  /// There is no device, or it can't be opened. Meanwhile nothing is taken from the mixer.
  bool IsMissing() const;
  /// Ends it for good. A sound server that hangs keeps the thread: it is left behind, with all that it uses.
  void Leave();

 private:
  class Work;

  std::shared_ptr<Work> work;
  std::thread thread;
};

}  // namespace engine
