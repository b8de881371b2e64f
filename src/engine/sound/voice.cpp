#include "engine/sound/voice.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/sound/mixer.h"
#include "engine/sound/track.h"

namespace engine {
namespace {

constexpr float levelStep = 1.f / 960;  // 20 milliseconds from silence to full
/// A start needs some stock, or it stutters.
constexpr size_t firstStock = 4096;

}  // namespace

float* Pipe::Room(size_t& frames) {
  if (samples.empty()) samples.resize(size * 2);
  const size_t at = written.load(std::memory_order_relaxed);
  const size_t room = size - (at - taken.load(std::memory_order_acquire));
  frames = std::min(room, size - at % size);
  return &samples[at % size * 2];
}

const float* Pipe::At(size_t index) const {
  return &samples[(taken.load(std::memory_order_relaxed) + index) % size * 2];
}

Voice::Voice(std::shared_ptr<Cue> asked, bool repeats)
    : cue(asked), source(std::make_unique<Track>(asked, repeats, nextBlock)), gain(asked ? asked->gain : 0) {}

Voice::Voice(std::unique_ptr<SoundSource> made) : source(std::move(made)), gain(1) {}

Voice::~Voice() = default;

bool Voice::Fill() {
  while (!isDecoded) {
    size_t room = 0;
    float* to = pipe.Room(room);
    if (room == 0) break;
    size_t got = 0;  // what fails has ended, and the others go on
    Attempt(cue ? cue->name : "A sound", [&] { got = source->Read(to, room); });
    const size_t late = std::min(missed, got);
    if (late > 0) std::copy(to + late * 2, to + got * 2, to);
    pipe.Wrote(got - late);
    missed -= late;
    if (got < room) isDecoded = true;
  }
  return !isPaused && !isStopped && pipe.Count() > 0;
}

bool Voice::Mix(float* stereo, size_t frames) {
  const bool isLast = isDecoded;  // asked before the count: what came in between isn't lost
  const size_t stock = pipe.Count();
  const bool isHeld = isPaused || isStopped;
  const float target = isPaused ? 0 : volume * gain;
  const float ebb = isStopped ? 1 / (ending * Mixer::rate) : 0;
  if (!hasBegun && !isHeld) {
    if (!isLast && stock < firstStock) return true;
    hasBegun = true;
    level = target;
  }
  size_t done = 0;
  for (; done < std::min(stock, frames) && !(isHeld && level * left == 0); ++done) {
    level += std::clamp(target - level, -levelStep, levelStep);
    left = std::max(0.f, left - ebb);
    const float* frame = pipe.At(done);
    *stereo++ += frame[0] * level * left;
    *stereo++ += frame[1] * level * left;
  }
  pipe.Took(done);
  played += static_cast<int64_t>(done);
  const bool hasMore = done < stock;
  return isStopped ? hasMore && level * left > 0 : hasMore || !isLast;
}

bool Voice::Pass(size_t frames) {
  if (isStopped) return false;
  if (isPaused) return true;
  hasBegun = true;
  played += static_cast<int64_t>(frames);
  const auto length = source->Length();
  if (!length) return true;
  const size_t ready = std::min(pipe.Count(), frames);
  pipe.Took(ready);
  missed += frames - ready;
  return played < *length;
}

}  // namespace engine
