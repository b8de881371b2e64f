/*
 * Moves its node towards the pointer with each update, unless the space bar has paused it.
 */
#include "devtools/look_play.h"

#include "engine/app.h"
#include "engine/scene/input.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"

namespace Zeph {
namespace {

const Kind<LookPlay> kind("LookPlay");

}  // namespace

void LookPlay::Update() {
  const Input& input = App::Get().input;
  if (input.IsSpaceDown()) isUpdate = !isUpdate;
  if (!isUpdate) return;
  const Vec3 now = node->Position();
  // Measured in the parent's space: with 100 left it moves 20, then 16.
  const Vec2 left = node->Parent()->ToLocal(input.PointerAt()) - Vec2{now.x, now.y};
  node->SetPosition(now + Vec3{left.x / speed, left.y / speed, 0});
}

}  // namespace Zeph
