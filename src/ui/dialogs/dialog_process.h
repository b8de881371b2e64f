#pragma once

#include <functional>
#include <utility>

#include "core/engine.h"
#include "engine/base/routine.h"
#include "engine/scene/component.h"
#include "engine/scene/node.h"
#include "ui/dialogs/dialog_manager.h"

namespace Zeph {

class BaseDialogContent;

/// One step that leads the player through dialogs. It says how it ended and is gone. It also ends with the page
/// below which it stands; then nobody is told.
class DialogProcess : public Component {
 public:
  std::function<void(int)> finishedCallbackNum;
  std::function<void(bool)> finishedCallbackFlag;

  /// The player has come to its end: its modal closes.
  void ProcEnd();

 protected:
  /// None when it is over already.
  template <class Process, class... Args>
  static Process* Begin(Node* parentObject, Args&&... args) {
    const Ref<Process> made(parentObject->AddChild().Add<Process>());
    made->Init(std::forward<Args>(args)...);
    return made.Get();
  }
  /// On the guides' layer. Where the modal says that there is nothing to show, the step is over at once.
  template <class Modal, class... Args>
  void Open(const char* layout, Args&&... args) {
    const auto made = DialogManager::Instance()->CreateCustomDialog<Modal>(layout, true);
    modal = made;
    if (!made || !made->Init(std::forward<Args>(args)...)) ProcEnd();
  }
  /// Tells both when all dialogs have gone.
  Routine Finish(int next);
  void OnDestroy() override;

 private:
  Ref<BaseDialogContent> modal;
};

}  // namespace Zeph
