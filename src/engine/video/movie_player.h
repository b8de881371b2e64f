#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/scene/graphic.h"
#include "engine/sound/playback.h"

namespace engine {

class Reel;
class Texture;
struct MoviePicture;

/// Plays movie files in its node's rectangle, one after another; on an inactive node it waits. The last picture
/// stays.
class MoviePlayer : public Graphic {
 public:
  /// Broken means that none of the files can be played, which is logged once.
  enum class Status { Stopped, Preparing, Ready, Playing, Ended, Broken };

  MoviePlayer();
  ~MoviePlayer() override;

  /// Takes effect with the next Prepare.
  bool isLoop = false;

  /// Stops, and forgets the files before.
  void SetFile(std::string file);
  void AddFile(std::string file) { files.push_back(std::move(file)); }

  /// Opens the files beside the game and holds the first picture ready.
  void Prepare();
  /// Plays as soon as it is ready; once more from the beginning when it has ended.
  void Play();
  void Pause(bool paused);
  /// Gives back all that it holds.
  void Stop();
  void SetVolume(float next);

  Status GetStatus() const;
  bool IsOver() const { return GetStatus() == Status::Ended || GetStatus() == Status::Broken; }
  /// Seconds from its beginning.
  double Time() const { return time; }

  void Draw(Brush& brush) override;

 protected:
  void Awake() override;
  void OnEnable() override;
  void OnDisable() override;
  void Update() override;

 private:
  void Open();
  void Advance(double seconds);
  void RefreshSound();
  void Show(const MoviePicture& picture);

  std::vector<std::string> files;
  std::unique_ptr<Reel> reel;
  std::shared_ptr<Texture> texture;
  Playback sound;
  float volume = 1;
  double time = 0;
  double shownFrom = -1, shownUntil = 0;  // when the texture's picture begins and ends
  bool isStarted = false;
  bool isPaused = false;
  bool isAppPaused = false;
  bool isOpened = false;  // the reel's complaints and its sound have been taken
};

}  // namespace engine
