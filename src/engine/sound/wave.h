#pragma once

#include <cstdint>
#include <filesystem>
#include <memory>
#include <string>

namespace engine {

/// Recorded sound that can be read from any place. Places and lengths are frames at its own rate; what is read has
/// a left and a right sample a frame.
class Wave {
 public:
  /// Longer than any recording, in frames; what lies below can be reckoned with.
  static constexpr int64_t LONGEST = int64_t{1} << 40;

  virtual ~Wave() = default;
  /// Fewer frames than asked for, before its end: the recording is damaged there.
  virtual size_t Read(int64_t from, float* stereo, size_t frames) = 0;
  /// Holds no file and no place: many can read it at a time.
  virtual bool IsInMemory() const { return false; }

  int rate = 0;
  int channels = 0;
  int64_t length = 0;
};

/// An Ogg Vorbis file out of an archive: a short one is decoded here and now, any other while it is read. None when
/// it can't be decoded.
std::shared_ptr<Wave> OpenWave(const std::filesystem::path& archive, const std::string& file);

}  // namespace engine
