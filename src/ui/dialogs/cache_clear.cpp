/*
 * Asks before deleting, then lets the worker thread do the job behind the loading display while a
 * routine of the page waits for it, and tells the outcome.
 */
#include "ui/dialogs/cache_clear.h"

#include "game/game_manager.h"
#include "net/cache/wait_delete_cache_end.h"
#include "ui/dialogs/common_dialog.h"
#include "ui/dialogs/dialog_manager.h"
#include "ui/dialogs/simple_dialog.h"
#include "ui/system/base_content_page.h"

namespace Zeph {

void CacheClear::Ask(const Words& words, const Job& remove) {
  // The action holds this, a member of the page, so it is tied to the page by WhileThere.
  const Action clear = WhileThere(page, [this, words, remove] { Clear(words, remove); });
  DialogManager* dialogs = DialogManager::Instance();
  dialogs->Show(dialogs->CreateBasicDialog(words.title, words.question, "はい", clear, "いいえ",
                                           [dialogs] { dialogs->Dismiss(); }));
}

void CacheClear::Clear(const Words& words, const Job& remove) {
  if (isPushCacheClear) return;
  GameManager::Instance()->StartLoading();
  isPushCacheClear = true;
  // Shared by both outcomes: it allows the next attempt, closes the question and leaves the result
  // to the end of loading.
  const auto tell = [this](const char* title, const char* text) {
    isPushCacheClear = false;
    DialogManager::Instance()->Dismiss(false, false, {});
    GameManager::Instance()->EndLoading([title, text] { CommonDialog::OkOnly(title, text); });
  };
  // The words are copied into both callbacks, since the reference may be gone by the time the job
  // ends.
  page.StartRoutine(WaitDeleteCacheEnd(
      threadManager, remove, [tell, words] { tell(words.doneTitle, words.done); },
      [tell, words] { tell(words.failedTitle, words.failed); }));
}

}  // namespace Zeph
