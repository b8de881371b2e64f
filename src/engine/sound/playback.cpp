#include "engine/sound/playback.h"

#include <algorithm>

#include "engine/app.h"
#include "engine/sound/sound.h"

namespace engine {

PlayStatus Playback::Status() const {
  const auto held = voice.lock();
  return held && !held->isStopped ? held->status : PlayStatus::Ended;
}

void Playback::Stop(float fade) const {
  const auto held = voice.lock();
  if (!held) return;
  held->ending = std::max(held->ending.load(), fade);
  held->isStopped = true;
}

void Playback::Pause(bool paused) const {
  const auto held = voice.lock();
  if (!held || held->isPaused.exchange(paused) == paused) return;
  App::Get().sound.Wake();
}

void Playback::SetVolume(float volume) const {
  if (const auto held = voice.lock()) held->volume = volume;
}

void Playback::SetNextBlock(int index) const {
  if (const auto held = voice.lock()) held->nextBlock = index;
}

double Playback::Seconds() const {
  const auto held = voice.lock();
  return held ? static_cast<double>(held->Played()) / Mixer::rate : 0;
}

}  // namespace engine
