#pragma once

#include <cstddef>
#include <cstdint>
#include <optional>

namespace engine {

/// What can be played: stereo frames at the mixer's rate. Belongs to the thread that decodes.
class SoundSource {
 public:
  virtual ~SoundSource() = default;
  /// Fewer frames than asked for are the last.
  virtual size_t Read(float* stereo, size_t frames) = 0;
  /// Frames; none for an unknown length or an endless source.
  virtual std::optional<int64_t> Length() { return std::nullopt; }
  /// The source ended before its length was reached.
  virtual bool IsDamaged() const { return false; }
};

}  // namespace engine
