#include "ui/dialogs/dialog_process.h"

#include "engine/scene/node.h"
#include "ui/dialogs/dialog_manager.h"

namespace Zeph {

Routine DialogProcess::Finish(int next) {
  DialogManager::Instance()->DismissAll();
  co_await Until([] { return !DialogManager::Instance()->IsShow(); });
  Run(finishedCallbackNum, next);
  Run(finishedCallbackFlag, next != 0);
  node->Destroy();
}

}  // namespace Zeph
