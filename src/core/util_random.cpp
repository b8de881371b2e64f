#include "core/util_random.h"

#include <limits>
#include <random>

#include "engine/app.h"

namespace Zeph::UtilRandom {

int Next() {
  constexpr int last = std::numeric_limits<int>::max() - 1;
  return std::uniform_int_distribution<int>(0, last)(engine::App::Get().random);
}

int Next(int max) { return Range(0, max); }

int Range(int min, int max) {
  // Drawn in any case: whether there was a choice doesn't change what comes next.
  const int drawn = Next();
  if (max == 0) return 0;
  return min == max ? min : min + drawn % (max - min);
}

}  // namespace Zeph::UtilRandom
