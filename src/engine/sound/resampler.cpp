#include "engine/sound/resampler.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <mutex>
#include <numbers>
#include <numeric>

namespace engine {
namespace {

constexpr int taps = 24;
constexpr int before = taps / 2 - 1;  // frames of the source in front of the place
constexpr size_t piece = 1024;

/// Kaiser's window, for 80 dB of silence beside the band.
double Window(double x) {
  constexpr double beta = 7.9;
  return x * x < 1 ? std::cyl_bessel_i(0, beta * std::sqrt(1 - x * x)) / std::cyl_bessel_i(0, beta) : 0;
}

double Sinc(double x) { return x == 0 ? 1 : std::sin(std::numbers::pi * x) / (std::numbers::pi * x); }

}  // namespace

/// A place of the output lies `down / up` frames of the source after the one before it: each phase has weights of
/// its own, which stand twice, for left and right.
struct Resampler::Filter {
  explicit Filter(int sourceRate) {
    const int common = std::gcd(sourceRate, rate);
    up = rate / common;
    down = sourceRate / common;
    const double band = std::min(1.0, static_cast<double>(up) / down);
    weights.reserve(static_cast<size_t>(up) * taps * 2);
    for (int part = 0; part < up; ++part) {
      double row[taps], sum = 0;
      for (int tap = 0; tap < taps; ++tap) {
        const double distance = tap - before - static_cast<double>(part) / up;
        sum += row[tap] = Sinc(distance * band) * Window(distance / (taps / 2));
      }
      for (const double weight : row) weights.insert(weights.end(), 2, static_cast<float>(weight / sum));
    }
  }

  int up, down;
  std::vector<float> weights;
};

const Resampler::Filter& Resampler::FilterFor(int sourceRate) {
  static std::mutex guard;
  static std::map<int, Filter> filters;
  const std::lock_guard lock(guard);
  return filters.try_emplace(sourceRate, sourceRate).first->second;
}

Resampler::Resampler(int sourceRate, Source from)
    : filter(FilterFor(sourceRate)), source(std::move(from)), window(before * 2) {}

size_t Resampler::Read(float* stereo, size_t frames) {
  for (size_t done = 0; done < frames; ++done) {
    while (end == 0 && (at + taps) * 2 > window.size()) Refill();
    if (end != 0 && at >= end) return done;
    const float* in = &window[at * 2];
    const float* weights = &filter.weights[static_cast<size_t>(phase) * taps * 2];
    float sum[4] = {};
    for (int i = 0; i < taps * 2; i += 4) {
      for (int side = 0; side < 4; ++side) sum[side] += in[i + side] * weights[i + side];
    }
    *stereo++ = sum[0] + sum[2];
    *stereo++ = sum[1] + sum[3];
    phase += filter.down;
    at += static_cast<size_t>(phase / filter.up);
    phase %= filter.up;
  }
  return frames;
}

void Resampler::Refill() {
  const size_t used = std::min(at, window.size() / 2);
  window.erase(window.begin(), window.begin() + static_cast<std::ptrdiff_t>(used * 2));
  at -= used;
  const size_t kept = window.size() / 2;
  window.resize((kept + piece) * 2);
  const size_t got = source(&window[kept * 2], piece);
  if (got == piece) return;
  end = std::max<size_t>(kept + got - before, 1);
  std::fill(window.begin() + static_cast<std::ptrdiff_t>((kept + got) * 2), window.end(), 0.f);
  window.resize((kept + got + taps) * 2);
}

}  // namespace engine
