#pragma once

#include <array>
#include <cstddef>
#include <functional>
#include <memory>

struct soxr;

namespace engine {

/// Brings sound of any rate to the mixer's. Its places are exact over any length, so that what loops stays in time;
/// SDL's own drifts by a part of a frame with each piece that it is given.
class Resampler {
 public:
  static constexpr int rate = 48000;
  /// Whether recordings have such a rate. A damaged one claims any.
  static constexpr bool IsCommon(long sourceRate) { return 8000 <= sourceRate && sourceRate <= 192'000; }
  /// Gives stereo frames of its own rate, and none at its end. Nothing may be thrown here: a C library asks.
  using Source = std::function<size_t(float* stereo, size_t frames)>;

  Resampler(int sourceRate, Source source);
  Resampler(const Resampler&) = delete;
  /// Fewer frames than asked for are the last.
  size_t Read(float* stereo, size_t frames);

 private:
  const Source source;
  std::array<float, 2048> piece;  // of the source
  std::unique_ptr<soxr, void (*)(soxr*)> converter;
};

}  // namespace engine
