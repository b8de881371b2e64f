/*
 * Keeps a channel's name, volume and range; derived players may put a real source behind the
 * virtual volume calls.
 */
#include "core/sound/app_audio_source_base.h"

namespace Zeph {

void AppAudioSourceBase::SetVolumeBase(float value) {
  volumeBase = value;
  SetVolume(value);
}

void AppAudioSourceBase::StopBase() {
  currentName.clear();
  if (isCheckPlayRange) SetPlayPeriod(0, std::numeric_limits<float>::max());
}

void AppAudioSourceBase::SetPlayPeriod(float start, float end) {
  playStartTime = start;
  playEndTime = end;
  time = start;
}

void AppAudioSourceBase::FadeIn() {
  // Leaves the volume alone when it already equals BaseVolume.
  if (Volume() != BaseVolume()) SetVolumeBase(BaseVolume());
}

void AppAudioSourceBase::ReStart() {
  time = playStartTime;
  FadeIn();
}

}  // namespace Zeph
