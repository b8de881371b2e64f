#pragma once

#include <memory>

namespace engine {

class Voice;

enum class PlayStatus { Stopped, Preparing, Playing, Ended };

/// One sound that was started, held from outside. When it has ended, nothing here has an effect.
class Playback {
 public:
  Playback() = default;
  explicit Playback(std::weak_ptr<Voice> started) : voice(std::move(started)) {}

  PlayStatus Status() const;
  /// Fades out in so many seconds. Even 0 ends without a click.
  void Stop(float fade = 0) const;
  void Pause(bool paused) const;
  void SetVolume(float volume) const;
  /// Block playback: this block comes when the present one ends, and then repeats.
  void SetNextBlock(int index) const;
  /// How much of it has been played. Pictures that belong to the sound follow this.
  double Seconds() const;

 private:
  std::weak_ptr<Voice> voice;
};

}  // namespace engine
