#include "net/net_work_controller.h"

#include <utility>

#include "core/config/game_config.h"
#include "core/screen.h"
#include "engine/base/log.h"
#include "engine/scene/template.h"
#include "engine/store/json.h"
#include "net/access_container.h"
#include "net/requests.h"

namespace Zeph {
namespace {

const Kind<NetWorkController> kind("NetWorkController");

}  // namespace

void NetWorkController::ConnectJsonData(Worker worker) {
  Params& common = worker->container.commonParams;
  if (!common.Contains("xuid")) common["auth_token"] = Requests::AuthToken();
  worker->accessOrder = downloadCounter++;
  requestList.push_back(std::move(worker));
}

void NetWorkController::RetryStart() {
  if (request) request->isRetryStart = true;
  Screen::Instance()->CloseNotice();
}

void NetWorkController::Cancel() {
  if (request) request->isNextStart = true;
  Run(std::exchange(cancelCallback, {}));
}

void NetWorkController::Clear() {
  PageFrame::Instance()->EndLoading({});
  if (request && request->container.isLocal) request = nullptr;
  accessPause = false;
}

void NetWorkController::Exit(const std::string& pageName) {
  requestList.clear();
  request = nullptr;
  running.Stop();
  Clear();
  if (!pageName.empty()) Screen::Instance()->OnLoadContent(pageName, {});
}

void NetWorkController::End(const AccessContainer& worker) {
  if (request.get() == &worker) request = nullptr;
}

void NetWorkController::LateUpdate() {
  if (accessPause) return;
  if (request && request->isNextStart) {
    request = nullptr;
    return;
  }
  // What Cancel has let go still answers; the next one waits for that.
  if (running) return;
  if (!request) {
    TakeNext();
  } else if (request->isRetryStart || request->isAutoRetryStart) {
    if (request->isRetryStart) request->retryCount = GameConfig::AUTO_RETRY;
    request->RetryStart();
    AccessAsync(request);
  } else if (!request->container.isLocal && !Screen::Instance()->IsTelling()) {
    // It waits for the player's word, and whatever asked him has been taken away.
    Tell({Notice::Way::RETRY});
  }
}

void NetWorkController::TakeNext() {
  if (requestList.empty()) return;
  request = std::move(requestList.front());
  requestList.pop_front();
  if (requestList.empty()) downloadCounter = 0;
  AccessAsync(request);
}

void NetWorkController::AccessAsync(Worker worker) {
  ConnectContainer& asked = worker->container;
  asked.SetUrl(asked.Url());  // a newer list may name its file anew
  if (asked.isLocal) return;  // answered elsewhere
  if (transport) return StartRoutine(running, transport(worker));
  if (asked.isCache) return StartRoutine(running, Read(worker));
  Drop(*worker);
}

Routine NetWorkController::Read(Worker worker) {
  const auto answer = [this, worker](const Answer& read) { Answered(*worker, read); };
  if (worker->container.isCacheOnly) co_return answer({});
  co_await worker->LoadCacheAndroid(answer);
}

void NetWorkController::Answered(AccessContainer& worker, const Answer& read) {
  bool isEnded = true;  // also when its caller fails
  Attempt("The answer to " + worker.container.Url(), [&] { isEnded = worker.SuccessResponse(read); });
  if (isEnded) End(worker);
}

void NetWorkController::Drop(AccessContainer& worker) {
  LogWarning("Nobody answers " + worker.container.Url());
  PageFrame::Instance()->EndLoading({});
  End(worker);
  worker.Dropped();
}

}  // namespace Zeph
