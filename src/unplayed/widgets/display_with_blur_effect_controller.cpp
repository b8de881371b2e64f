/*
 * Writes the blur's values and the drawing order to the target in each frame, so that a change to
 * the fields shows without a call. The target is optional, and without it nothing happens.
 */
#include "unplayed/widgets/display_with_blur_effect_controller.h"

#include "engine/pictures/material.h"
#include "engine/scene/graphic.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"

namespace Zeph {
namespace {

const Kind<DisplayWithBlurEffectController> kind("DisplayWithBlurEffectController");

}  // namespace

void DisplayWithBlurEffectController::Wire(Wires& w) {
  w.Optional(TargetMeshRenderer, "TargetMeshRenderer").Set(OrderInLayer, "OrderInLayer");
  w.Set(BlurAmount, "BlurAmount").Set(ThresholdRatio, "ThresholdRatio");
}

void DisplayWithBlurEffectController::Update() {
  if (!TargetMeshRenderer) return;
  // Made only when the target has no material; one that it has already is kept and gets the
  // values.
  if (!TargetMeshRenderer->GetMaterial()) TargetMeshRenderer->SetMaterial(std::make_shared<Material>("blur"));
  TargetMeshRenderer->GetMaterial()->Set("_BlurAmount", BlurAmount);
  TargetMeshRenderer->GetMaterial()->Set("_ThresholdRatio", ThresholdRatio);
  auto* layer = TargetMeshRenderer->node->Get<Layer>();
  // Passes the present sortingLayer back in, so only the order within it changes.
  if (layer) layer->Set(layer->sortingLayer, OrderInLayer);
}

}  // namespace Zeph
