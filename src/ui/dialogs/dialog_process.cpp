/*
 * Ends a step of dialogs and tells its callbacks. ProcEnd dismisses the step's own modal and tells
 * true without waiting; Finish closes all dialogs, waits until none is shown, then passes on the
 * number, with 0 as false and others as true for the flag.
 */
#include "ui/dialogs/dialog_process.h"

#include "core/sound/app_sound_cue_player.h"
#include "ui/dialogs/base_dialog_content.h"

namespace Zeph {

void DialogProcess::SetAction(std::string token, std::function<void(int)> callback) {
  continueToken = std::move(token);
  finishedCallbackNum = std::move(callback);
}

void DialogProcess::SetAction(std::string token, std::function<void(bool)> callback) {
  continueToken = std::move(token);
  finishedCallbackFlag = std::move(callback);
}

void DialogProcess::PlayButtonSe(bool positive) {
  if (!AudioSource) return;
  AudioSource->source.cueName = positive ? SE_POSITIVE : SE_NEGATIVE;
  AudioSource->SetVolume(1);
}

void DialogProcess::ProcEnd() {
  DialogManager* dialogs = DialogManager::Instance();
  if (modal && dialogs->Current() == modal.Get()) {
    dialogs->Dismiss(true, true, {});
    // Forgotten here, or OnDestroy would destroy the modal while it is still closing.
    modal = nullptr;  // it takes its time
  }
  // Taken out first, because the node is destroyed before the callback runs.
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
  co_await Until([this] { return !AudioSource || !AudioSource->IsPlaying(); });
  node->Destroy();
}

}  // namespace Zeph
