#pragma once

#include <cstddef>
#include <functional>
#include <numeric>
#include <vector>

namespace engine {

/// Brings sound of any rate to the mixer's. Its places are exact over any length, so that what loops stays in time;
/// SDL's own drifts by a part of a frame with each piece that it is given.
class Resampler {
 public:
  static constexpr int rate = 48000;
  /// Whether recordings have such a rate. A damaged one claims any, and one that has little in common with the
  /// mixer's would take a second and nine megabytes for its weights.
  static constexpr bool IsCommon(long sourceRate) {
    return 8000 <= sourceRate && sourceRate <= 192'000 && std::gcd(sourceRate, long{rate}) >= 75;
  }
  /// Gives stereo frames of its own rate; fewer than asked for are its last.
  using Source = std::function<size_t(float* stereo, size_t frames)>;

  Resampler(int sourceRate, Source source);
  /// Fewer frames than asked for are the last.
  size_t Read(float* stereo, size_t frames);

 private:
  struct Filter;
  static const Filter& FilterFor(int sourceRate);
  void Refill();

  const Filter& filter;
  Source source;
  std::vector<float> window;  // source frames around the next place
  size_t at = 0;              // the first of them that the next frame is made from
  int phase = 0;              // and how far beyond it the place lies, in steps of the filter
  size_t end = 0;             // the place in `window` at which the source is over; 0 while it goes on
};

}  // namespace engine
