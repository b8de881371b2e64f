/*
 * Finds missing files on a worker thread and then hands their requests to the game in small
 * portions. The routine ends when the last is handed over; the callbacks may come later.
 */
#include "unplayed/net/fetch_missing.h"

#include "core/game_manager.h"
#include "core/thread_manager.h"
#include "net/cache/file_manager.h"

namespace Zeph {
namespace {

constexpr int askedInAFrame = 11;

}  // namespace

Routine FetchMissing(std::function<ResourceDataPack::DownloadList()> findMissing, Action fileCame) {
  const auto missing = std::make_shared<ResourceDataPack::DownloadList>();
  ThreadManager worker;
  const auto job = worker.RequestWork([missing, findMissing](auto&) { *missing = findMissing(); });
  const auto isFound = [job] { return job->IsEnd.load(); };
  co_await Until(isFound);
  GameManager& game = *GameManager::Instance();
  int asked = 0;
  for (auto& [request, kind] : missing->files) {
    // The name is copied here because the request is moved away below.
    request.successCallBack = [&game, fileCame, name = request.Url()](const Answer&) {
      game.StartRoutine(FileManager::Instance().SetSingleLocalData(name, fileCame));
    };
    game.DownloadRequest(std::move(request), kind, true);
    // Of 25 files, 11 go in the first frame, 11 in the second and 3 in the third.
    if (++asked % askedInAFrame == 0) co_await NextFrame();
  }
}

}  // namespace Zeph
