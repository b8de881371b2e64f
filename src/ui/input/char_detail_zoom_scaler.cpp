/*
 * Turns touches and wheel steps into the position and scale of the wrapper. The list of fingers
 * decides the mode: one moves, two or more pinch. Each change of scale goes through SetNewScale
 * and each change of place through Move, which keeps the picture's edges in check.
 */
#include "ui/input/char_detail_zoom_scaler.h"

#include <algorithm>
#include <cmath>

#include "engine/app.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"

namespace Zeph::Partner {
namespace {

const Kind<CharDetailZoomScaler> kind("CharDetailZoomScaler");

constexpr float aNotch = 1.15f;
/// Fingers that touch each other count as this far apart.
constexpr float smallestDistance = 20;

float Limited(float scale, CharDetailZoomScaler::RangeClass range) {
  return std::clamp(scale, range.min, range.max);
}

}  // namespace

void CharDetailZoomScaler::Wire(Wires& w) { w(wrapper, "wrapper"); }

void CharDetailZoomScaler::OnDisable() {
  // A finger left in the list would make the next single touch count as a pinch.
  fingers.clear();
  ease.Finish();
}

void CharDetailZoomScaler::ResetScale(Vec2 size) {
  ease.Cancel();
  picture = size;
  SetNewScale(1, {});
  // Moving back by its own position puts the wrapper at zero, which Move's limits always allow.
  Move(wrapper->AnchoredPosition() * -1);
}

void CharDetailZoomScaler::Resize(Vec2 size) {
  picture = size;
  Move({});
  zoomed.Emit();
}

void CharDetailZoomScaler::SetNewScale(float next, Vec2 point) {
  const Vec2 place = wrapper->AnchoredPosition();
  // Needs the old scale, so it comes before the assignment. From scale 1 to 2 around x = 100 with
  // the wrapper at 0, it moves by 100 * (1 - 2) = -100: what was at 100 would lie at 200 and is
  // back at 100.
  const Vec2 moved = (point - place) * (1 - next / scale);
  scale = next;
  wrapper->SetScale({scale, scale, 1});
  Move(moved);
  zoomed.Emit();
}

void CharDetailZoomScaler::Move(Vec2 way) {
  const Vec2 hidden = picture * scale - node->Size(), place = wrapper->AnchoredPosition() + way;
  // A picture 1000 wide at scale 2 in a view of 800 hides 1200, so it may go 600 either way. One
  // that is smaller than the view gets no room and stays centred.
  const Vec2 room{std::max(0.f, hidden.x / 2), std::max(0.f, hidden.y / 2)};
  wrapper->SetAnchoredPosition({std::clamp(place.x, -room.x, room.x), std::clamp(place.y, -room.y, room.y)});
}

// ---------------------------------------------------------------- fingers

float CharDetailZoomScaler::Distance() const {
  const Vec2 way = fingers[1].second - fingers[0].second;
  // The lower bound also keeps distancePerScale above zero, by which OnDrag divides.
  return std::max(smallestDistance, std::hypot(way.x, way.y));
}

Vec2 CharDetailZoomScaler::Middle() const { return Lerp(fingers[0].second, fingers[1].second, 0.5f); }

void CharDetailZoomScaler::OnPointerDown(const PointerEvent& event) {
  // Only the first finger can begin a tap; a second one makes it false.
  isTap = fingers.empty();
  fingers.emplace_back(event.pointer, event.position);
  if (fingers.size() != 2) return;
  ease.Cancel();
  // Fingers 200 apart at scale 2 give 100, so spreading them to 300 gives scale 3.
  distancePerScale = Distance() / scale;
}

void CharDetailZoomScaler::OnDrag(const PointerEvent& event) {
  const auto finger = std::ranges::find(fingers, event.pointer, &std::pair<int, Vec2>::first);
  if (finger == fingers.end()) return;
  const Vec2 before = IsPinch() ? Middle() : finger->second;
  finger->second = event.position;
  if (!IsPinch()) return Move(event.position - before);
  Move(Middle() - before);
  SetNewScale(Limited(Distance() / distancePerScale, RangeScale), Middle());
}

void CharDetailZoomScaler::OnPointerUp(const PointerEvent& event) {
  const bool wasPinch = IsPinch();
  std::erase_if(fingers, [&](const auto& finger) { return finger.first == event.pointer; });
  // With three fingers down, the first two may now be another pair; measuring again keeps the
  // scale from jumping.
  if (IsPinch()) distancePerScale = Distance() / scale;
  if (wasPinch && !IsPinch()) TweenLimitedScale();
}

void CharDetailZoomScaler::TweenLimitedScale() {
  const float rest = Limited(scale, RangeLimitedScale);
  if (rest == scale) return;
  ease = App::Get().tweens.Value(*this, scale, rest, TweenSecond, [this](float next) { SetNewScale(next, {}); });
}

void CharDetailZoomScaler::OnPointerClick(const PointerEvent&) {
  if (isTap) tapped.Emit();
}

void CharDetailZoomScaler::OnWheel(float notches) {
  ease.Cancel();
  // Positive notches make the picture smaller: one takes scale 2 to about 1.74. The resting limits
  // apply at once, so no easing back is needed.
  SetNewScale(Limited(scale * std::pow(aNotch, -notches), RangeLimitedScale), {});
}

}  // namespace Zeph::Partner
