#include "home/home_event_on_flick.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <utility>

#include "engine/scene/template.h"

namespace Zeph::Home {
namespace {

const Kind<HomeEventOnFlick> kind("HomeEventOnFlick");

constexpr float least = 1;  // in a frame: a finger that lies still trembles

float Length(Vec2 way) { return std::hypot(way.x, way.y); }

}  // namespace

void HomeEventOnFlick::Update() {
  std::shift_right(deltaSave.begin(), deltaSave.end(), 1);
  deltaSave.front() = std::exchange(deltaDrag, {});
}

/// A finger often stands for a frame before it leaves: the last one in which it moved counts.
void HomeEventOnFlick::OnEndDrag(const PointerEvent&) {
  const auto last = std::ranges::find_if(deltaSave, [](Vec2 way) { return Length(way) > least; });
  if (last == deltaSave.end()) return;
  const float degrees = std::atan2(last->y, last->x) * 180 / std::numbers::pi_v<float>;
  eventOnFlick.Emit({degrees < 0 ? degrees + 360 : degrees, Length(*last)});
}

}  // namespace Zeph::Home
