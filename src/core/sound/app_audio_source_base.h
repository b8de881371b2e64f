#pragma once

#include <limits>
#include <string>

#include "core/engine.h"
#include "engine/scene/component.h"

namespace Zeph {

/// What every sound channel has: the name of what it plays, its volume and its range.
class AppAudioSourceBase : public Component {
 public:
  /// A new cue stops the one before.
  bool isSingle = false;
  /// A stop also resets the range.
  bool isCheckPlayRange = false;
  /// The cue that was started last; empty after a stop.
  std::string currentName;
  float playStartTime = 0;
  float playEndTime = std::numeric_limits<float>::max();

  virtual float Volume() const { return volume; }
  virtual void SetVolume(float value) { volume = value; }
  virtual bool IsPlaying() const { return false; }
  virtual float BaseVolume() const { return 1; }
  float Time() const { return time; }

  /// The player's setting, which is the volume until something else changes it.
  float VolumeBase() const { return volumeBase; }
  void SetVolumeBase(float value);

  void PlayBase(const std::string& name) { currentName = name; }
  void StopBase();
  void SetPlayPeriod(float start, float end);
  /// Despite their names these set the volume at once.
  void FadeIn();
  void FadeIn2(float value) { SetVolumeBase(value); }
  void ReStart();

 private:
  float volume = 0;
  float volumeBase = 1;
  float time = 0;
};

}  // namespace Zeph
