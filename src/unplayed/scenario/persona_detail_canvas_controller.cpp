/*
 * Empties and hides the near view of a person when its close button is tapped. The person's
 * picture and the face buttons are destroyed, while the node itself is only switched off, so that
 * it can be filled again.
 */
#include "unplayed/scenario/persona_detail_canvas_controller.h"

#include <algorithm>

#include "engine/scene/graphic.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "ui/input/ui_click_extension.h"

namespace Zeph::Novel {
namespace {

const Kind<PersonaDetailCanvasController> kind("PersonaDetailCanvasController");

// Both the wire and the test for face buttons go by this name, so the object in the layout must
// keep it.
constexpr const char* stays = "CloseButton";

}  // namespace

void PersonaDetailCanvasController::Wire(Wires& w) { w(closeButton, stays); }

void PersonaDetailCanvasController::Awake() {
  OnTap(*closeButton, *this, [this] { OnCloseButtonClick(); });
}

void PersonaDetailCanvasController::OnCloseButtonClick() {
  const Node* canvas = node->Find("Canvas");
  if (const auto* person = canvas ? canvas->GetFirstBelow<Graphic>(true) : nullptr) person->node->Destroy();
  const auto buttons = node->GetBelow<Button>(true);
  const auto isFace = [](const Button* button) { return button->node->name != stays; };
  // Only the first face is searched for; from there on everything goes. Of "CloseButton", "a", "b"
  // the last two are destroyed.
  for (auto face = std::ranges::find_if(buttons, isFace); face != buttons.end(); ++face) (*face)->node->Destroy();
  node->SetActive(false);
}

}  // namespace Zeph::Novel
