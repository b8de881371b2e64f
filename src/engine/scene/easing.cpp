/*
 * Shapes the share of a movement, 0 to 1, by a named curve. Only the slow start of each family is
 * written out, and Eased derives the other two forms by mirroring it. The order of the two tables
 * and the numbering of Ease have to agree.
 */
#include <array>
#include <cmath>
#include <numbers>

#include "engine/scene/tween.h"

namespace engine {
namespace {

constexpr float pi = std::numbers::pi_v<float>;

// Four arcs of one parabola, each moved to its own lowest point. The first reaches n / (d * d) = 1
// at t = 1 / 2.75; the second dips to 0.75 at 1.5 / 2.75.
float BounceOut(float t) {
  constexpr float n = 7.5625f, d = 2.75f;
  if (t < 1 / d) return n * t * t;
  if (t < 2 / d) return n * (t - 1.5f / d) * (t - 1.5f / d) + 0.75f;
  if (t < 2.5f / d) return n * (t - 2.25f / d) * (t - 2.25f / d) + 0.9375f;
  return n * (t - 2.625f / d) * (t - 2.625f / d) + 0.984375f;
}

// Each family as it starts from rest; its other two forms follow from it.
using Curve = float (*)(float);
constexpr std::array<Curve, 10> starting = {
    [](float t) { return 1 - std::cos(t * pi / 2); },
    [](float t) { return t * t; },
    [](float t) { return t * t * t; },
    [](float t) { return t * t * t * t; },
    [](float t) { return t * t * t * t * t; },
    [](float t) { return t <= 0 ? 0 : std::pow(2.f, 10 * t - 10); },
    [](float t) { return 1 - std::sqrt(std::max(0.f, 1 - t * t)); },
    [](float t) { return 2.70158f * t * t * t - 1.70158f * t * t; },
    [](float t) {
      // The formula doesn't give exactly 0 at the start, so both ends are fixed.
      return t <= 0 || t >= 1 ? std::round(t)
                              : -std::pow(2.f, 10 * t - 10) * std::sin((t * 10 - 10.75f) * 2 * pi / 3);
    },
    [](float t) { return 1 - BounceOut(1 - t); },
};
constexpr std::array<std::string_view, 10> names = {"sine", "quad", "cubic", "quart",   "quint",
                                                    "expo", "circ", "back",  "elastic", "bounce"};

}  // namespace

float Eased(Ease ease, float share) {
  if (ease == Ease::Linear) return share;
  // Number 4 is family 1, form 1: "out-quad". At a share of 0.25 it gives 1 - 0.75 * 0.75 =
  // 0.4375.
  const int number = static_cast<int>(ease) - 1;
  const Curve curve = starting[static_cast<size_t>(number / 3)];
  switch (number % 3) {
    case 0:
      return curve(share);
    case 1:
      return 1 - curve(1 - share);
    default:
      return share < 0.5f ? curve(share * 2) / 2 : 1 - curve(2 - share * 2) / 2;
  }
}

Ease EaseNamed(std::string_view name) {
  const std::array<std::string_view, 3> forms = {"in-", "out-", "in-out-"};
  for (size_t family = 0; family < names.size(); ++family) {
    for (size_t form = 0; form < forms.size(); ++form) {
      // The length matters: "in-out-quad" also starts with "in-" and ends with "quad", but has 11
      // letters instead of 7.
      if (name.size() == forms[form].size() + names[family].size() && name.starts_with(forms[form]) &&
          name.ends_with(names[family])) {
        return static_cast<Ease>(1 + family * 3 + form);
      }
    }
  }
  return Ease::Linear;
}

}  // namespace engine
