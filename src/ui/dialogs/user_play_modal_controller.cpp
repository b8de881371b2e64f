/*
 * Runs a UserPlayModal as a dialog process. CreateModalController passes the path and the callback
 * to Begin, and Init takes the same two and opens the modal.
 */
#include "ui/dialogs/user_play_modal_controller.h"

#include "ui/dialogs/user_play_modal.h"

namespace Zeph {

UserPlayModalController* UserPlayModalController::CreateModalController(const std::string& objectPath,
                                                                        Node* parentObject,
                                                                        std::function<void(bool)> endCallback) {
  return Begin<UserPlayModalController>(parentObject, objectPath, std::move(endCallback));
}

void UserPlayModalController::Init(const std::string& objPath, std::function<void(bool)> callback) {
  SetAction({}, std::move(callback));
  // ProcEnd goes in as the modal's endCB, so the process lasts until the tried component calls it.
  Open<UserPlayModal>("Dialog/UserPlayModal", objPath, [this] { ProcEnd(); });
}

}  // namespace Zeph
