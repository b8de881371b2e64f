/*
 * Starts an explanation in pictures unless the player's data already has a row for its group.
 * CreateModalController makes that test; Init opens the dialog and, when it ends, reports the
 * group to the server if that is wanted and then ends the process.
 */
#include "closed/storylibrary/explain_modal_controller.h"

#include "closed/storylibrary/explain_modal.h"
#include "data/packs.h"
#include "data/user_data_pack.h"
#include "engine/store/json.h"
#include "game/game_manager.h"
#include "net/connect_container.h"

namespace Zeph {

ExplainModalController* ExplainModalController::CreateModalController(int pageId, Node* parentObject,
                                                                      std::function<void(bool)> endCallback,
                                                                      bool connectIgnore) {
  const auto& seen = User().user_subtutorial;
  // A caller that goes on in endCallback has to go on by itself when it gets null.
  if (seen.Find(&User_Subtutorial::sub_tutorial_group_id, pageId)) return nullptr;
  // The arguments after the parent stand in the order that Init takes them.
  return Begin<ExplainModalController>(parentObject, pageId, connectIgnore, std::move(endCallback));
}

void ExplainModalController::Init(int pageId, bool ignoreConnect, std::function<void(bool)> callback) {
  // Set before the dialog opens, so that the callback is in place however soon the dialog ends.
  SetAction({}, std::move(callback));
  Open<ExplainModal>("Dialog/ExplainModal", pageId, [this, pageId, ignoreConnect] {
    if (!ignoreConnect) SendFlag(pageId);
    ProcEnd();
  });
}

/// Nobody waits for the answer: the game's own server has none, and the explanation comes again on the next visit.
void ExplainModalController::SendFlag(int pageId) {
  ConnectContainer request("subtutorial/save", Access::LoaderType::BACK_GROUND);
  request.argParams["sub_tutorial_group_id"] = pageId;
  GameManager::Instance()->AccessRequest(std::move(request));
}

}  // namespace Zeph
