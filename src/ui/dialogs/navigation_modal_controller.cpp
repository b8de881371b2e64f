/*
 * Connects a dialog process with the guide's modal: the callback goes into the process, and the
 * modal's end calls ProcEnd.
 */
#include "ui/dialogs/navigation_modal_controller.h"

#include "ui/dialogs/navigation_modal.h"

namespace Zeph {

NavigationModalController* NavigationModalController::CreateModalController(
    GameConfig::Navigation::Group pageId, Node* parentObject, std::function<void(bool)> endCallback,
    std::vector<std::string> tutorialObjectPaths) {
  return Begin<NavigationModalController>(parentObject, pageId, std::move(endCallback),
                                          std::move(tutorialObjectPaths));
}

void NavigationModalController::Init(GameConfig::Navigation::Group pageId, std::function<void(bool)> callback,
                                     std::vector<std::string> objPaths) {
  // Set before Open, so that the callback is in place whenever the modal ends.
  SetAction({}, std::move(callback));
  Open<NavigationModal>("Dialog/NavigationModal", pageId, std::move(objPaths), [this] { ProcEnd(); });
}

}  // namespace Zeph
