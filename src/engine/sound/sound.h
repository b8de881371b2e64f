#pragma once

#include <filesystem>
#include <functional>
#include <map>
#include <memory>
#include <set>
#include <string>
#include <string_view>

#include "engine/base/signal.h"
#include "engine/sound/mixer.h"

namespace engine {

class CueSheet;
class Speaker;

/// All that is heard: the bound cue sheets and what plays from them. Without a device it runs on game time, so that
/// an hour of music passes in a moment and every cue ends when it should.
class Sound {
 public:
  Sound();
  ~Sound();

  /// Makes the cues of a sheet known; its wave bank may be empty. Answers whether that worked.
  bool Bind(const std::string& name, const std::filesystem::path& sheet, const std::filesystem::path& bank = {});
  /// What still plays from it ends.
  void Unbind(const std::string& name);

  /// An unknown cue is silence that ends at once.
  Playback Play(std::string_view cue, bool repeats, float volume = 1, bool isPaused = false);
  /// Plays any other source, such as a movie's sound.
  Playback Play(std::unique_ptr<SoundSource> source, float volume = 1, bool isPaused = false);
  /// Tells each cue that begins to play.
  Signal<std::string> began;
  /// Call this when something that was paused goes on.
  void Wake();
  /// Takes what all sound goes through from a configuration file: the bus setting of this name. Without that
  /// setting every cue keeps its own volume.
  void Configure(const std::filesystem::path& file, const std::string& busSetting);
  void ForgetConfiguration();

  /// Opens the audio device, which keeps the time from then on. While it is missing or hangs, the game does.
  void OpenDevice();
  void CloseDevice();
  /// For the end of the game, which doesn't wait for a device that hangs.
  void LeaveDevice();
  void Step(double seconds);

  /// Without a device: hears what it would play, in stereo at the mixer's rate.
  std::function<void(const float* stereo, size_t frames)> listener;

 private:
  Playback Start(std::shared_ptr<Voice> voice, float volume, bool isPaused);
  std::shared_ptr<Cue> Find(std::string_view name);
  bool IsPlayed(double seconds);

  std::map<std::string, std::unique_ptr<CueSheet>> sheets;
  std::set<std::string, std::less<>> unknown;  // has been logged
  const std::shared_ptr<Mixer> mixer;
  std::unique_ptr<Speaker> speaker;
  bool isMissing = false;  // the device, and that has been logged
  double standing = 0;     // so long the device has played nothing of what could be heard
  double owed = 0;         // frames of game time that no step has played yet
};

}  // namespace engine
