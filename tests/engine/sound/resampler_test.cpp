#include "engine/sound/resampler.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>
#include <numbers>
#include <vector>

using engine::Resampler;

/// Near the end of what a rate can carry, what isn't exact is heard as another tone.
TEST(Resampler, HighTonesStayCleanAndInTime) {
  for (const int rate : {8000, 16000, 44100, 44101, 48000, 96000}) {
    SCOPED_TRACE(rate);
    const double hertz = 0.4 * std::min(rate, Resampler::rate);
    const auto tone = [=](size_t frame, int ofRate) {
      return 0.5 * std::sin(2 * std::numbers::pi * hertz * static_cast<double>(frame) / ofRate);
    };
    const size_t length = static_cast<size_t>(rate) * 3 / 2;
    size_t given = 0;
    Resampler resampler(rate, [&](float* stereo, size_t frames) {
      const size_t count = std::min(frames, length - given);
      for (size_t i = 0; i < count; ++i) {
        *stereo++ = static_cast<float>(tone(given++, rate));
        *stereo++ = 0;
      }
      return count;
    });
    constexpr size_t atOnce = 777;
    std::vector<float> heard;
    size_t count = 0;
    do {
      heard.resize((count + atOnce) * 2);
      count += resampler.Read(&heard[count * 2], atOnce);
    } while (count * 2 == heard.size());
    ASSERT_EQ(static_cast<long>(count), std::lround(static_cast<double>(length) * Resampler::rate / rate));
    double worst = 0;
    for (size_t i = 4800; i < count - 4800; ++i) {
      worst = std::max(worst, std::fabs(heard[i * 2] - tone(i, Resampler::rate)));
      worst = std::max(worst, std::fabs(double{heard[i * 2 + 1]}));
    }
    EXPECT_LT(worst, 1e-4);
  }
}
