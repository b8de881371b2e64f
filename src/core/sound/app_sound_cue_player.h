#pragma once

#include <string>

#include "core/sound/app_audio_source_base.h"
#include "engine/sound/cue_source.h"

namespace Zeph {

/// A sound channel: plays cues by name, and tells when one has ended.
class AppSoundCuePlayer : public AppAudioSourceBase {
 public:
  /// Seconds in which music, or the sound of a place, goes while the next one comes.
  static constexpr float CROSSING = 0.5f;

  CueSource source;
  /// The game has paused the channel. A pause of the whole application doesn't change this.
  bool isPause = false;

  /// A looping cue that plays already isn't started again. The callback runs once, on a later frame: when the cue
  /// has ended, was stopped or made way for another; `isAllEnd` waits until the channel is silent.
  void Play(const std::string& cueName, Action callback = {}, bool isAllEnd = false);
  /// Fades out in so many seconds. Another cue can start meanwhile.
  void Stop(float fade = 0);
  void Pause(bool pause);
  bool IsEnd() const { return source.Status() == PlayStatus::Ended; }
  /// Starts the current cue anew when a looping channel has fallen silent.
  void RePlay();
  static void RePlays();

  float Volume() const override { return source.Volume(); }
  void SetVolume(float value) override { source.SetVolume(value); }
  bool IsPlaying() const override;

  void Wire(Wires& w) override;

 protected:
  void Awake() override;
  void OnDestroy() override { source.Stop(); }

 private:
  Routine CheckPlayEnd(std::string cueName, Action callback, bool isAllEnd);
};

}  // namespace Zeph
