/*
 * Stretches the panel's anchors over its whole parent once, on Awake; the rest of its placement
 * stays as it was, and a missing panel is skipped.
 */
#include "unplayed/widgets/set_canvas_bounds.h"

#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"

namespace Zeph {
namespace {

const Kind<SetCanvasBounds> kind("SetCanvasBounds");

}  // namespace

void SetCanvasBounds::Wire(Wires& w) { w(panel, "panel"); }

void SetCanvasBounds::Awake() {
  if (!panel) return;
  Node::Placement placement = panel->GetPlacement();
  placement.anchorMin = {0, 0};
  placement.anchorMax = {1, 1};
  panel->SetPlacement(placement);
}

}  // namespace Zeph
