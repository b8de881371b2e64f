#pragma once

#include <atomic>
#include <memory>
#include <vector>

#include "engine/sound/playback.h"
#include "engine/sound/sound_source.h"

namespace engine {

struct Cue;

/// Decoded frames on their way from one thread to another; neither waits for the other.
class Pipe {
 public:
  /// Where the next frames can be written: a piece without a gap, perhaps not all the room there is.
  float* Room(size_t& frames);
  void Wrote(size_t frames) { written.fetch_add(frames, std::memory_order_release); }

  size_t Count() const { return written.load(std::memory_order_acquire) - taken.load(std::memory_order_relaxed); }
  const float* At(size_t index) const;
  void Took(size_t frames) { taken.fetch_add(frames, std::memory_order_release); }

 private:
  static constexpr size_t size = 16384;  // a third of a second
  std::vector<float> samples;            // made by the writer, when there is something to write
  std::atomic<size_t> written{0}, taken{0};
};

/// Something that sounds. The game sets what is atomic here, one thread decodes, one mixes.
class Voice {
 public:
  /// No cue is silence that ends at once.
  Voice(std::shared_ptr<Cue> cue, bool repeats);
  explicit Voice(std::unique_ptr<SoundSource> source);
  ~Voice();

  const std::shared_ptr<const Cue> cue;
  std::atomic<float> volume{1};
  std::atomic<bool> isPaused{false};
  std::atomic<bool> isStopped{false};
  /// Seconds that its end takes once it is stopped.
  std::atomic<float> ending{0.02f};
  std::atomic<int> nextBlock{0};
  /// As of this frame of the game, which alone looks at it.
  PlayStatus status = PlayStatus::Preparing;

  bool HasBegun() const { return hasBegun; }
  bool IsDamaged() const { return source->IsDamaged(); }
  /// Frames.
  int64_t Played() const { return played; }

  /// Decodes as much as there is room for; answers whether there is something to hear.
  bool Fill();
  /// Adds its next frames to what others play; answers whether there may be more.
  bool Mix(float* stereo, size_t frames);
  /// Lets time pass without a sound; answers the same.
  bool Pass(size_t frames);

 private:
  const std::unique_ptr<SoundSource> source;
  const float gain;
  Pipe pipe;
  std::atomic<bool> isDecoded{false};  // all of it
  std::atomic<bool> hasBegun{false};
  std::atomic<int64_t> played{0};
  /// Frames that passed before they were decoded: what has an end keeps its time, as a movie's pictures do.
  size_t missed = 0;
  float level = 0;  // follows the volume without a click
  float left = 1;   // of that, once it is stopped
};

}  // namespace engine
