/*
 * Picks the effects that change a camera's picture and converts from the world to its view.
 */
#include "engine/scene/camera.h"

#include "engine/app.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"

namespace engine {
namespace {

const Kind<Camera> kind("Camera");

}  // namespace

void CameraEffect::SetOn(bool next) {
  // Effects can be switched while there is no app; then there is no picture to redraw.
  if (std::exchange(isOn, next) != next && App::IsThere()) App::Get().Redraw();
}

void Camera::Wire(Wires& w) { w.Set(depth, "depth").Set(size, "size"); }

/// The picture is bent by the lens first and gets its colours last.
std::vector<const CameraEffect*> Camera::Effects() const {
  std::vector<const CameraEffect*> seen;
  for (const CameraEffect* effect : {&vortex, &aberration, &bloom, &grayscale, &sepia}) {
    if (effect->IsOn() && effect->Amount() != 0) seen.push_back(effect);
  }
  return seen;
}

// The world is first brought into the camera's own place and rotation, then scaled: a size of
// 11.36 gives 0.5, so twice as much fits in. The size must not be 0.
Affine Camera::Sight() const {
  const float scale = wholeView / size;
  return Affine::Make({}, {}, {scale, scale, scale}) * node->WorldMatrix().Inverse();
}

Box Camera::ToView(const Box& inWorld) const { return Sight().BoundsOf(inWorld); }

}  // namespace engine
