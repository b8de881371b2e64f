/*
 * Makes the slider available to layouts as custom-slider and runs the callback on release, before
 * the base slider handles the event.
 */
#include "ui/input/custom_slider.h"

#include "engine/scene/template.h"

namespace Zeph {
namespace {

const ElementKind element("custom-slider",
                          [](ElementBuild& build) { build.node.Add<CustomSlider>().Build(build); });

}  // namespace

void CustomSlider::OnPointerUp(const PointerEvent& event) {
  Run(onPointerUpCallback);
  Slider::OnPointerUp(event);
}

}  // namespace Zeph
