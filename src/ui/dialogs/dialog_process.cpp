#include "ui/dialogs/dialog_process.h"

#include "ui/dialogs/base_dialog_content.h"

namespace Zeph {

void DialogProcess::ProcEnd() {
  DialogManager* dialogs = DialogManager::Instance();
  if (modal && dialogs->Current() == modal.Get()) {
    dialogs->Dismiss(true, true, {});
    modal = nullptr;  // it takes its time
  }
  const auto tell = std::exchange(finishedCallbackFlag, {});
  node->Destroy();
  Run(tell, true);
}

void DialogProcess::OnDestroy() {
  if (modal) modal->node->Destroy();
}

Routine DialogProcess::Finish(int next) {
  DialogManager::Instance()->DismissAll();
  co_await Until([] { return !DialogManager::Instance()->IsShow(); });
  Run(finishedCallbackNum, next);
  Run(finishedCallbackFlag, next != 0);
  node->Destroy();
}

}  // namespace Zeph
