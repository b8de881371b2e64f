#pragma once

#include <array>
#include <atomic>
#include <memory>
#include <mutex>
#include <vector>

#include "engine/sound/resampler.h"
#include "engine/sound/voice.h"

namespace engine {

/// The voices that sound, joined into one. The game starts them, a decoding thread keeps them filled, and the
/// device's thread takes what is ready: it never waits for the others, and neither allocates nor frees. Where one
/// of those threads stands still, the game can do its work.
class Mixer {
 public:
  static constexpr int rate = Resampler::rate;

  /// Answers whether there was room for another voice.
  bool Add(std::shared_ptr<Voice> voice);
  /// Those that still sound.
  std::vector<std::shared_ptr<Voice>> Voices() const;
  /// Whether one of them isn't paused.
  bool IsHeard() const;
  /// Once a frame of the game: brings their status up to date and lets go of those that have ended.
  void Refresh();

  /// Decodes ahead; answers whether there is something to hear.
  bool Fill();
  /// The next frames of all, for the device; silence while somebody else takes them.
  void Mix(float* stereo, size_t frames);
  /// Lets time pass when there is no device.
  void Pass(size_t frames);

  std::atomic<float> volume{1};

 private:
  struct Place {
    std::shared_ptr<Voice> voice;  // changes only while nobody sounds here
    std::atomic<bool> isSounding{false};
  };

  mutable std::mutex guard;  // between the game and the decoding thread
  std::mutex filling, mixing;
  std::array<Place, 32> places;
};

}  // namespace engine
