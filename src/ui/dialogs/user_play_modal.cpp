/*
 * Builds a layout in which the player has to act and shows it as a dialog. Init prepares the
 * layout and hands the dialog to the manager; Appear then starts the layout's component with the
 * stored callback.
 */
#include "ui/dialogs/user_play_modal.h"

#include <utility>

#include "engine/app.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "ui/dialogs/dialog_manager.h"
#include "ui/dialogs/navigation_tutorial_component.h"

namespace Zeph {
namespace {

const Kind<UserPlayModal> kind("UserPlayModal");

}  // namespace

bool UserPlayModal::Init(const std::string& userPlayObjPath, Action endCB) {
  const Node* made = App::Get().templates.Instantiate(userPlayObjPath, node);
  dispUserPlayObj = made ? made->Get<NavigationTutorialComponent>() : nullptr;
  if (!dispUserPlayObj || !dispUserPlayObj->IsThere()) return false;
  // Stored before the manager is called, because Appear reads it.
  endCallback = std::move(endCB);
  DialogManager::Instance()->Appear(this, true);
  return true;
}

void UserPlayModal::Appear() {
  BaseDialogContent::Appear();
  dispUserPlayObj->Activate(endCallback);
}

}  // namespace Zeph
