/*
 * Takes over the help state it was opened with, keeps it for the way back, and opens the contact
 * form at once.
 */
#include "menu/contact_canvas_controller.h"

#include "engine/scene/template.h"

namespace Zeph::Contact {
namespace {

const Kind<ContactCanvasController> kind("ContactCanvasController");

}  // namespace

void ContactCanvasController::OnStart() {
  helpController = GetArgs<Args>();
  SetPrevArgs(helpController);
  OpenContact();
}

}  // namespace Zeph::Contact
