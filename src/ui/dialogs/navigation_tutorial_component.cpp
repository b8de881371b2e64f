#include "ui/dialogs/navigation_tutorial_component.h"

#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"

namespace Zeph {
namespace {

const Kind<NavigationTutorialComponent> kind("NavigationTutorialComponent");

}  // namespace

void NavigationTutorialComponent::Wire(Wires& w) { w.Optional(button, "button"); }

void NavigationTutorialComponent::Activate(Action endCB) {
  if (!button) return;
  button->clicked.Subscribe(*this, [this, endCB] {
    button->node->SetActive(false);
    Run(endCB);
  });
}

}  // namespace Zeph
