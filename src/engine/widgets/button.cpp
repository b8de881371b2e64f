#include "engine/widgets/button.h"

#include "engine/scene/template.h"

namespace engine {
namespace {

const ElementKind element("button", [](ElementBuild& build) { build.node.Add<Button>().Build(build); });

}  // namespace

void Button::OnPointerClick(const PointerEvent&) {
  if (IsInteractable()) clicked.Emit();
}

}  // namespace engine
