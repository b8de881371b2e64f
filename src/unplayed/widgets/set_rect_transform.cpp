/*
 * Writes pos to the node on each Update, with depth 0, and does nothing when the optional node
 * isn't there.
 */
#include "unplayed/widgets/set_rect_transform.h"

#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"

namespace Zeph {
namespace {

const Kind<SetRectTransform> kind("SetRectTransform");

}  // namespace

void SetRectTransform::Wire(Wires& w) { w.Optional(rectTransform, "rectTransform").Set(pos, "pos"); }

void SetRectTransform::Update() {
  if (rectTransform) rectTransform->SetPosition({pos.x, pos.y, 0});
}

}  // namespace Zeph
