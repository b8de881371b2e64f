/*
 * Shakes a node by giving it a new random offset from its home at each step of a tween. Begin runs
 * one tween up to full strength and, from its end, a second one back to zero. When that ends, or
 * the component is disabled, the node returns home.
 */
#include "scenario/stage/shake.h"

#include <cmath>
#include <random>

#include "engine/app.h"
#include "engine/scene/node.h"

namespace Zeph::Novel {
namespace {

constexpr float mostTurn = 10;  // degrees

float Random(float from, float to) { return std::uniform_real_distribution<float>(from, to)(App::Get().random); }

/// A random point in a ball of this radius, seen from the front.
Vec2 PointWithin(float radius) {
  Vec3 point;
  do {
    // Points of the cube that lie outside the ball are drawn again; about half of them pass.
    point = {Random(-1, 1), Random(-1, 1), Random(-1, 1)};
  } while (point.x * point.x + point.y * point.y + point.z * point.z > 1);
  return Vec2{point.x, point.y} * radius;
}

}  // namespace

void Shake::Begin(float strength, float seconds, Way way, bool isPersona) {
  // Goes home before the position is read below, or a shaken place would become the new home. As
  // this precedes the check for zero, a strength of 0 just stops a running shake.
  if (tween.IsRunning()) {
    tween.Cancel();
    GoHome();
  }
  if (strength == 0 || seconds <= 0) return;
  home = node->Position();
  const auto step = [this, strength, way, isPersona](float now) { Step(now, strength, way, isPersona); };
  tween = App::Get().tweens.Value(*this, 0, strength, seconds / 2, step).With(Ease::InOutQuad);
  tween.OnEnd([this, strength, seconds, step] {
    tween = App::Get().tweens.Value(*this, strength, 0, seconds / 2, step).With(Ease::InOutQuad);
    tween.OnEnd([this] { GoHome(); });
  });
}

void Shake::Step(float strength, float most, Way way, bool isPersona) {
  const Vec2 aside = PointWithin(strength);
  Vec3 place = node->Position();
  if (way != Way::Vertical) place.x = home.x + aside.x;
  if (way != Way::Horizontal) place.y = home.y + aside.y;
  if (way == Way::Both) {
    const float turn = Random(0, 1) - Random(0, 1);
    // With a turn of 0.5 at strength 3 of 6, this gives 0.5 * 3 / 6 * 10 = 2.5 degrees.
    node->SetRotation({0, 0, turn * strength / most * mostTurn});
  }
  // Folds upward offsets down: with home at 100, 104 becomes 96, and 96 stays.
  if (isPersona) place.y = home.y - std::abs(place.y - home.y);
  node->SetPosition(place);
}

void Shake::GoHome() {
  node->SetPosition(home);
  node->SetRotation({});
}

void Shake::OnDisable() {
  if (!tween.IsRunning()) return;
  tween.Cancel();
  GoHome();
}

}  // namespace Zeph::Novel
