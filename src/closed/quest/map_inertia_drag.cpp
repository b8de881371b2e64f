#include "closed/quest/map_inertia_drag.h"

#include <algorithm>
#include <cmath>

#include "engine/app.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/widgets/control.h"

namespace Zeph::Quest::Map {
namespace {

const Kind<MapInertiaDrag> kind("MapInertiaDrag");

constexpr float friction = 3000;  // of the speed, a second

/// Limits a place to the reach, or to `from` when that already lies further out.
float Hold(float place, float reach, float from) {
  return std::clamp(place, std::min(-reach, from), std::max(reach, from));
}

}  // namespace

void MapInertiaDrag::SetPlace(Vec2 place) {
  node->SetAnchoredPosition({Hold(place.x, glideReach.x, 0), Hold(place.y, glideReach.y, 0)});
}

void MapInertiaDrag::OnBeginDrag(const PointerEvent& event) {
  speed = {};  // a touch on one of its controls doesn't reach OnPointerDown
  begunAt = node->AnchoredPosition();
  begun = GameTime();
  if (auto* pressed = event.pressed ? event.pressed->GetAbove<Control>() : nullptr) pressed->Release();
}

void MapInertiaDrag::OnDrag(const PointerEvent& event) {
  const Vec2 place = begunAt + event.position - event.pressPosition;
  node->SetAnchoredPosition({Hold(place.x, dragReach.x, begunAt.x), Hold(place.y, dragReach.y, begunAt.y)});
}

void MapInertiaDrag::OnEndDrag(const PointerEvent& event) {
  const double seconds = std::max(GameTime() - begun, 0.01);
  speed = (event.position - event.pressPosition) * static_cast<float>(1 / seconds);
}

void MapInertiaDrag::Update() {
  const float length = std::hypot(speed.x, speed.y);
  if (length == 0) return;
  const auto seconds = static_cast<float>(DeltaTime());
  SetPlace(node->AnchoredPosition() + speed * seconds);
  speed = speed * (std::max(0.f, length - friction * seconds) / length);
}

}  // namespace Zeph::Quest::Map
