#include "engine/video/reel_sound.h"

#include <algorithm>
#include <cmath>

#include "engine/sound/mixer.h"

namespace engine {

void ReelSound::Add(std::unique_ptr<MovieSound> sound, double seconds) {
  files.push_back({std::move(sound), static_cast<size_t>(std::lround(seconds * Mixer::rate))});
}

std::optional<int64_t> ReelSound::Length() {
  if (isLoop) return std::nullopt;
  int64_t sum = 0;
  for (const File& file : files) sum += static_cast<int64_t>(file.length);
  return sum;
}

size_t ReelSound::Read(float* stereo, size_t frames) {
  size_t read = 0;
  while (read < frames && at < files.size()) {
    const File& file = files[at];
    const size_t count = std::min(frames - read, file.length - done);
    float* const to = stereo + read * 2;
    const size_t sounding = file.sound ? file.sound->Read(to, count) : 0;
    std::fill(to + sounding * 2, to + count * 2, 0.f);
    read += count;
    done += count;
    if (done < file.length) continue;
    if (isLoop && file.sound) file.sound->Rewind();
    done = 0;
    if (++at == files.size() && isLoop) at = 0;
  }
  return read;
}

}  // namespace engine
