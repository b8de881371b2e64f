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
  /// In frames; none when nobody knows, or when it goes on for ever.
  virtual std::optional<int64_t> Length() { return std::nullopt; }
  /// It ended too early.
  virtual bool IsDamaged() const { return false; }
};

}  // namespace engine
