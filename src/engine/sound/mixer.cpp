#include "engine/sound/mixer.h"

#include <algorithm>
#include <cmath>

#include "engine/base/log.h"
#include "engine/sound/cue_sheet.h"

namespace engine {
namespace {

/// What several make together bends towards full loudness from here on, instead of breaking off there.
float Bend(float sample) {
  constexpr float straight = 0.8f, rest = 1 - straight;
  const float over = std::fabs(sample) - straight;
  return over <= 0 ? sample : std::copysign(straight + rest * std::tanh(over / rest), sample);
}

}  // namespace

bool Mixer::Add(std::shared_ptr<Voice> voice) {
  const std::lock_guard lock(guard);
  const auto free = std::ranges::find(places, nullptr, &Place::voice);
  if (free == places.end()) return false;
  free->voice = std::move(voice);
  free->isSounding = true;
  return true;
}

std::vector<std::shared_ptr<Voice>> Mixer::Voices() const {
  const std::lock_guard lock(guard);
  std::vector<std::shared_ptr<Voice>> sounding;
  for (const Place& place : places) {
    if (place.isSounding) sounding.push_back(place.voice);
  }
  return sounding;
}

bool Mixer::IsHeard() const {
  const std::lock_guard lock(guard);
  return std::ranges::any_of(places, [](const Place& place) { return place.isSounding && !place.voice->isPaused; });
}

void Mixer::Refresh() {
  const std::lock_guard lock(guard);
  for (Place& place : places) {
    if (!place.voice) continue;
    Voice& voice = *place.voice;
    if (place.isSounding) {
      voice.status = voice.HasBegun() ? PlayStatus::Playing : PlayStatus::Preparing;
      continue;
    }
    if (voice.cue && voice.IsDamaged()) LogWarning("The cue " + voice.cue->name + " can't be decoded");
    voice.status = PlayStatus::Ended;
    place.voice.reset();
  }
}

bool Mixer::Fill() {
  const std::lock_guard alone(filling);
  bool isHeard = false;
  for (const auto& voice : Voices()) isHeard = voice->Fill() || isHeard;
  return isHeard;
}

void Mixer::Mix(float* stereo, size_t frames) {
  std::fill_n(stereo, frames * 2, 0.f);
  const std::unique_lock alone(mixing, std::try_to_lock);
  if (!alone) return;
  for (Place& place : places) {
    if (place.isSounding && !place.voice->Mix(stereo, frames)) place.isSounding = false;
  }
  const float all = volume;
  for (size_t i = 0; i < frames * 2; ++i) stereo[i] = Bend(stereo[i] * all);
}

void Mixer::Pass(size_t frames) {
  const std::scoped_lock alone(filling, mixing);
  for (Place& place : places) {
    if (place.isSounding && !place.voice->Pass(frames)) place.isSounding = false;
  }
}

}  // namespace engine
