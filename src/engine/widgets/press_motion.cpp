/*
 * Tweens a single depth between 0, at rest, and 1, pressed, and derives the node's shift and scale
 * from it.
 */
#include "engine/widgets/press_motion.h"

#include "engine/app.h"

namespace engine {
namespace {

constexpr double pressTime = 0.05;
constexpr double returnTime = 0.16;

}  // namespace

void PressMotion::Show(const Object& owner, bool isPressed) {
  const float to = isPressed ? 1.f : 0.f;
  // The new tween starts from the present depth, so a release halfway down doesn't jump.
  tween.Cancel();
  if (depth == to) return;
  tween = App::Get().tweens.Value(owner, depth, to, isPressed ? pressTime : returnTime,
                                  [this](float now) { Apply(now); });
  tween.With(Ease::OutCubic);
}

void PressMotion::Apply(float share) {
  depth = share;
  // The depth is kept even without a node to move.
  if (!moved) return;
  moved->SetAnchoredPosition({0, -sink * depth});
  const float size = Lerp(1, scale, depth);
  moved->SetScale({size, size, 1});
}

}  // namespace engine
