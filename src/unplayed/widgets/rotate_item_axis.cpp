/*
 * Adds add_angle times the frame's seconds to up_angle and turns the node to it, until rotateFlg
 * is cleared at endAngle.
 */
#include "unplayed/widgets/rotate_item_axis.h"

#include <cmath>
#include <utility>

#include "engine/app.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"

namespace Zeph {
namespace {

const Kind<RotateItemAxis> kind("RotateItemAxis");

}  // namespace

void RotateItemAxis::Wire(Wires& w) {
  w.Set(rotateFlg, "rotateFlg").Set(add_angle, "add_angle").Set(endFlg, "endFlg").Set(endAngle, "endAngle");
  w.Set(axis, "axis");
}

void RotateItemAxis::SetRotate(float end) {
  rotateFlg = endFlg = true;
  endAngle = end;
}

void RotateItemAxis::ResetAngle(float x, float y, float z) {
  up_angle = 0;
  node->SetRotation({x, y, z});
}

void RotateItemAxis::Update() {
  if (!rotateFlg) return;
  // At 10 degrees a second, half a second adds 5.
  up_angle += static_cast<float>(DeltaTime()) * add_angle;
  // On the way to an end it isn't wrapped: a whole turn would never arrive.
  if (!endFlg && std::abs(up_angle) >= 360) up_angle = 0;
  node->SetRotation(axis * up_angle);
  // The sign of the speed tells from which side the end is passed.
  const bool isThere = add_angle > 0 ? up_angle > endAngle : up_angle < endAngle;
  if (!endFlg || !isThere) return;
  rotateFlg = false;
  node->SetRotation(axis * endAngle);
  // Emptied before it runs, so the callback can set a new one for the next turn.
  Run(std::exchange(CallBack, {}));
}

}  // namespace Zeph
