#pragma once

#include <string>
#include <vector>

#include "engine/sound/playback.h"

namespace engine {

/// A place from which cues are played by name. What is set here holds for all that sounds from it.
class CueSource {
 public:
  CueSource() = default;
  ~CueSource() { Stop(); }
  CueSource(const CueSource&) = delete;
  CueSource& operator=(const CueSource&) = delete;

  std::string cueName;
  /// Repeats every cue, even one without a loop of its own.
  bool isLoop = false;

  Playback Play() { return Play(cueName); }
  /// Leaves `cueName` as it is.
  Playback Play(const std::string& cue);
  void Stop(float fade = 0);
  void Pause(bool paused);
  bool IsPaused() const { return isPaused; }
  float Volume() const { return volume; }
  void SetVolume(float next);
  /// Silent, whatever the volume is and becomes meanwhile.
  void Mute(bool muted);
  bool IsMuted() const { return isMuted; }
  /// Of the cue that is furthest from its end.
  PlayStatus Status() const;

 private:
  float Heard() const { return isMuted ? 0 : volume; }

  std::vector<Playback> playbacks;
  float volume = 1;
  bool isMuted = false;
  bool isPaused = false;
};

}  // namespace engine
