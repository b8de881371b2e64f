#include "ui/dialogs/user_play_modal_controller.h"

#include "core/game_manager.h"
#include "engine/scene/template.h"
#include "ui/dialogs/dialog_manager.h"
#include "ui/dialogs/user_play_modal.h"

namespace Zeph {

UserPlayModalController* UserPlayModalController::CreateModalController(const std::string& objectPath,
                                                                        Node* parentObject,
                                                                        std::function<void(bool)> endCallback) {
  Node& made = parentObject->AddChild("UserPlayModalController");
  auto& controller = made.Add<UserPlayModalController>();
  const Ref<UserPlayModalController> still(controller);
  controller.Init(objectPath, std::move(endCallback));
  return still.Get();
}

void UserPlayModalController::Init(const std::string& objPath, std::function<void(bool)> callback) {
  finishedCallbackFlag = std::move(callback);
  DialogManager& dialogs = *DialogManager::Instance();
  modal = dialogs.CreateCustomDialog<UserPlayModal>("Dialog/UserPlayModal", true);
  if (!modal) return ProcEnd();
  modal->Init(
      objPath, [this] { DialogManager::Instance()->Appear(modal.Get(), true); },
      [step = Ref(this)] {
        if (step) step->ProcEnd();
      });
}

void UserPlayModalController::ProcEnd() {
  DialogManager& dialogs = *DialogManager::Instance();
  if (modal && dialogs.Current() == modal.Get()) {
    dialogs.Dismiss(true, true, {});
    dialogs.ResetBgAlphaRect();
  } else if (modal) {
    modal->node->Destroy();
  }
  modal = nullptr;
  const auto tell = std::exchange(finishedCallbackFlag, {});
  node->Destroy();
  Run(tell, true);
}

void UserPlayModalController::OnDestroy() {
  DialogManager* dialogs = DialogManager::Instance();
  if (!modal || !dialogs) return;
  modal->node->Destroy();
  dialogs->ResetBgAlphaRect();
}

}  // namespace Zeph
