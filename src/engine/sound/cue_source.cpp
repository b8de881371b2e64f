#include "engine/sound/cue_source.h"

#include <algorithm>

#include "engine/app.h"
#include "engine/sound/sound.h"

namespace engine {

Playback CueSource::Play(const std::string& cue) {
  std::erase_if(playbacks, [](const Playback& playback) { return playback.Status() == PlayStatus::Ended; });
  return playbacks.emplace_back(App::Get().sound.Play(cue, isLoop, Heard(), isPaused));
}

void CueSource::Stop(float fade) {
  for (const Playback& playback : playbacks) playback.Stop(fade);
  playbacks.clear();
}

void CueSource::Pause(bool paused) {
  isPaused = paused;
  for (const Playback& playback : playbacks) playback.Pause(paused);
}

void CueSource::SetVolume(float next) {
  volume = next;
  for (const Playback& playback : playbacks) playback.SetVolume(Heard());
}

void CueSource::Mute(bool muted) {
  isMuted = muted;
  SetVolume(volume);
}

PlayStatus CueSource::Status() const {
  if (playbacks.empty()) return PlayStatus::Stopped;
  const auto is = [this](PlayStatus status) {
    return std::ranges::any_of(playbacks, [=](const Playback& playback) { return playback.Status() == status; });
  };
  return is(PlayStatus::Playing)     ? PlayStatus::Playing
         : is(PlayStatus::Preparing) ? PlayStatus::Preparing
                                     : PlayStatus::Ended;
}

}  // namespace engine
