#pragma once

#include <cstddef>
#include <memory>
#include <vector>

#include "engine/video/movie_decoder.h"

namespace engine {

/// The sound of movie files, one after another. It keeps step with their pictures: a file whose sound is too short
/// is filled up with silence.
class ReelSound : public SoundSource {
 public:
  explicit ReelSound(bool repeats) : isLoop(repeats) {}

  /// All files have to be added before it is played. Pass no sound for a silent file.
  void Add(std::unique_ptr<MovieSound> sound, double seconds);

  size_t Read(float* stereo, size_t frames) override;
  std::optional<int64_t> Length() override;

 private:
  struct File {
    std::unique_ptr<MovieSound> sound;
    size_t length = 0;
  };

  const bool isLoop;
  std::vector<File> files;
  size_t at = 0;    // the file that sounds
  size_t done = 0;  // frames of it
};

}  // namespace engine
