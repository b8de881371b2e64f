#include "engine/sound/track.h"

#include <algorithm>
#include <utility>

#include "engine/sound/wave.h"

namespace engine {
namespace {

/// What goes round from its first frame on holds the echo of its end there: it comes in softly.
constexpr int64_t fadeIn = Resampler::rate * 3 / 10;

}  // namespace

Track::Track(std::shared_ptr<Cue> played, bool isRepeated, const std::atomic<int>& next)
    : cue(std::move(played)), repeats(isRepeated), nextBlock(next) {}

void Track::Open() {
  if (std::exchange(isOpen, true) || !cue) return;
  wave = cue->Open();
  if (!wave) {
    isDamaged = true;
    return;
  }
  resampler.emplace(wave->rate, [this](float* stereo, size_t frames) { return Take(stereo, frames); });
  if (!cue->blocks.empty()) {
    Enter(cue->blocks.front());
  } else {
    Enter({0, cue->loop ? cue->loop->start + cue->loop->length : wave->length});
  }
  const bool goesRound = !cue->blocks.empty() || (cue->loop ? cue->loop->start == 0 : repeats);
  fadeLeft = goesRound ? fadeIn : 0;
}

void Track::Enter(const Part& part) {
  place = std::min(part.start, wave->length);
  end = std::min(part.start + part.length, wave->length);
}

/// At the end of a part; answers whether there is another one.
bool Track::Turn() {
  if (!cue->blocks.empty()) {
    const auto next = static_cast<size_t>(nextBlock.load());
    Enter(cue->blocks[std::min(next, cue->blocks.size() - 1)]);
  } else if (cue->loop) {
    Enter(*cue->loop);
  } else if (repeats) {
    Enter({0, wave->length});
  } else {
    return false;
  }
  return place < end;
}

/// At the wave's rate.
size_t Track::Take(float* stereo, size_t frames) {
  size_t done = 0;
  while (done < frames && !isDamaged && (place < end || Turn())) {
    const size_t wanted = std::min(frames - done, static_cast<size_t>(end - place));
    const size_t got = wave->Read(place, stereo + done * 2, wanted);
    place += static_cast<int64_t>(got);
    done += got;
    isDamaged = got < wanted;
  }
  return done;
}

size_t Track::Read(float* stereo, size_t frames) {
  Open();
  if (!wave) return 0;
  const size_t got = resampler->Read(stereo, frames);
  for (size_t i = 0; i < got && fadeLeft > 0; ++i, --fadeLeft) {
    const float share = 1 - static_cast<float>(fadeLeft) / static_cast<float>(fadeIn);
    stereo[i * 2] *= share;
    stereo[i * 2 + 1] *= share;
  }
  return got;
}

std::optional<int64_t> Track::Length() {
  Open();
  if (!wave) return 0;
  if (repeats || cue->loop || !cue->blocks.empty()) return std::nullopt;
  return (wave->length * Resampler::rate + wave->rate / 2) / wave->rate;  // the resampler rounds, too
}

}  // namespace engine
