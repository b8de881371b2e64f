#pragma once

#include <functional>
#include <string>
#include <utility>

#include "core/engine.h"
#include "engine/base/routine.h"
#include "engine/scene/component.h"
#include "engine/scene/node.h"
#include "ui/dialogs/dialog_manager.h"

namespace Zeph {

class AppSoundCuePlayer;
class BaseDialogContent;

/// One step that leads the player through dialogs. It tells how it ended and removes itself. When its page ends
/// first, nobody is told.
class DialogProcess : public Component {
 public:
  static constexpr const char* SE_POSITIVE = "Audio/SE/SE_38";
  static constexpr const char* SE_NEGATIVE = "Audio/SE/SE_39";

  /// Its own sound, which it lets end. Most have none.
  Ref<AppSoundCuePlayer> AudioSource;
  std::string continueToken;
  std::function<void(int)> finishedCallbackNum;
  std::function<void(bool)> finishedCallbackFlag;

  /// Who is told how the step ended.
  void SetAction(std::string token, std::function<void(int)> callback);
  void SetAction(std::string token, std::function<void(bool)> callback);
  /// Lays a button's sound ready on its own channel; nothing plays yet.
  void PlayButtonSe(bool positive);

  /// Closes the modal, because the player has come to the step's end.
  void ProcEnd();

 protected:
  /// Starts a step. None when it is over already.
  template <class Process, class... Args>
  static Process* Begin(Node* parentObject, Args&&... args) {
    const Ref<Process> made(parentObject->AddChild().Add<Process>());
    made->Init(std::forward<Args>(args)...);
    return made.Get();
  }
  /// Shows a modal on the guides' layer. The step is over at once when the modal has nothing to show.
  template <class Modal, class... Args>
  void Open(const char* layout, Args&&... args) {
    const auto made = DialogManager::Instance()->CreateCustomDialog<Modal>(layout, true);
    modal = made;
    if (!made || !made->Init(std::forward<Args>(args)...)) ProcEnd();
  }
  /// Tells how the step ended, once all dialogs have closed.
  Routine Finish(int next);
  void OnDestroy() override;

 private:
  Ref<BaseDialogContent> modal;
};

}  // namespace Zeph
