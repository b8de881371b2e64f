/*
 * Downloads a list of files and waits until each is stored. FetchMissing sets up the bar, has
 * AskBefore get the player's consent and passes FetchFiles an action that moves the bar. The
 * callbacks and the waiting routine share a counter of files left, which ends the wait at zero; an
 * empty list ends at once.
 */
#include "startup/fetch_missing.h"

#include <memory>
#include <utility>

#include "game/game_manager.h"
#include "net/cache/file_manager.h"
#include "ui/dialogs/common_dialog.h"
#include "ui/dialogs/dialog_manager.h"
#include "ui/widgets/progress_controller.h"

namespace Zeph {
namespace {

// Spreads the requests over frames: 25 files pause after the 11th and the 22nd.
constexpr int askedInAFrame = 11;

/// Asks the player before a large download, and ends when he agrees. A small one needs no question.
Routine AskBefore(int count, uint64_t size) {
  const auto isAgreed = std::make_shared<bool>(false);
  const Action agree = [isAgreed] {
    *isAgreed = true;
    DialogManager::Instance()->DismissAll();
  };
  const auto mayBegin = [isAgreed] { return *isAgreed; };
  // Without an alert there is nothing to wait for. With one, agreeing is what ends the wait.
  if (CommonDialog::DownloadAlert(count, size, {}, agree)) co_await Until(mayBegin);
}

}  // namespace

Routine FetchFiles(ResourceDataPack::DownloadList missing, Action fileCame) {
  const auto left = std::make_shared<size_t>(missing.files.size());
  const Action count = [left, fileCame = std::move(fileCame)] {
    --*left;
    Run(fileCame);
  };
  int asked = 0;
  for (auto& [request, kind] : missing.files) {
    // The name is copied now, since the request is moved away below. A file counts when
    // SetSingleLocalData runs the action, not when its answer arrives.
    request.successCallBack = [count, name = request.Url()](const Answer&) {
      GameManager::Instance()->StartRoutine(FileManager::Instance().SetSingleLocalData(name, count));
    };
    GameManager::Instance()->DownloadRequest(std::move(request), kind, true);
    if (++asked % askedInAFrame == 0) co_await NextFrame();
  }
  const auto isAllThere = [left] { return *left == 0; };
  co_await Until(isAllThere);
}

Routine FetchMissing(ResourceDataPack::DownloadList missing, Ref<ProgressController> progress) {
  const int count = static_cast<int>(missing.files.size());
  progress->Init(count);
  progress->UpdateCounter();
  co_await AskBefore(count, missing.totalFileSize);
  const Action fileCame = [progress] {
    // Files may still come when the bar is gone.
    if (!progress) return;
    ++progress->nowCount;
    progress->UpdateCounter();
  };
  co_await FetchFiles(std::move(missing), fileCame);
}

}  // namespace Zeph
