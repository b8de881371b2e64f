/*
 * Carries one request from the queue to a server and its answer back. A resource that is to be
 * kept is first looked for on the device, fetched if it is missing or damaged, and then read by
 * the queue like one that was there. Other answers are judged by their status and handed to the
 * worker, and the queue is told when the request has ended with them. The routines share a flag,
 * isHere, that says whether the resource can be read from the device. Notices lead the player on
 * where a request can't.
 */
#include "unplayed/net/server_transport.h"

#include <utility>

#include "core/message_config.h"
#include "core/screen.h"
#include "core/utility_date_time.h"
#include "engine/base/log.h"
#include "game/game_manager.h"
#include "net/access_container.h"
#include "net/cache/resource_data_pack.h"
#include "net/cache/util_file.h"
#include "net/cache/util_security.h"
#include "net/net_work_config.h"
#include "net/net_work_controller.h"
#include "net/server/transfer.h"
#include "net/server_config.h"
#include "scenario/stage/resource_load.h"
#include "unplayed/net/download_handler.h"
#include "unplayed/net/game_lib_runner.h"
#include "unplayed/net/kept_files.h"
#include "unplayed/net/server_request.h"
#include "unplayed/net/story_download.h"

namespace Zeph::ServerTransport {
namespace {

using Code = ServerConfig::HttpErrorCode;
using Protocol = ConnectContainer::Protocol;

// The notice has a single answer, so the way on is to the title.
void TellAndGoTitle(const std::string& title, const std::string& text) {
  Tell({.way = Notice::Way::ANSWERS,
        .title = title,
        .text = text,
        .answers = {{MessageConfig::BUTTON_GO_TO_TITLE, [] { GameManager::Instance()->GoTitle(); }}}});
}

// FrontCode(9100) gives "(FC9100)".
std::string FrontCode(int code) { return "(FC" + std::to_string(code) + ")"; }

/// What comes is kept, and read like what ships.
bool IsKept(const ConnectContainer& asked) {
  using Category = ConnectContainer::Category;
  return asked.isCache && (asked.category == Category::RESOURCE || asked.category == Category::ASSET_BUNDLE);
}

/// Hands an answer over; whether the request has ended with it.
bool SuccessResponse(const Transfer& transfer, const DownloadHandler& received, AccessContainer& worker) {
  // The content was wanted on the device only, so the caller gets an empty answer.
  if (worker.container.isCacheOnly) return worker.SuccessResponse({});
  if (worker.container.isBinary) {
    return worker.SuccessResponse(worker.FromBytes(worker.DeCryptData(received.GetText())));
  }
  std::string text = received.GetText();
  // True from ResponseData means the text is refused. The player is then told, and false keeps the
  // request from being ended in the queue.
  if (!worker.ResponseData(text, transfer.Header("HTTP_SIGKEY"))) return worker.SuccessResponse(text);
  Tell({Notice::Way::TITLE, MessageConfig::NETWORK_ERROR_TITLE + FrontCode(NetWorkConfig::Front::CODE_9100),
        "不正なデータを検出しました。\nタイトルへ戻ります"});
  return false;
}

void TellUnusable(const AccessContainer& worker) {
  const bool isApi = worker.container.category == ConnectContainer::Category::API;
  // For an API the code also says which one was asked, by its address.
  const std::string code = "FC" + std::to_string(NetWorkConfig::Front::CODE_9999) +
                           (isApi ? ServerConfig::ApiErrorCode(worker.container.Url()) : "");
  const std::string time = UtilityDateTime::GetBaseChangeDateFormat(DeviceNow());
  TellAndGoTitle(MessageConfig::NETWORK_ERROR_TITLE + ("(" + code + ")"), "通信に失敗しました\n" + time);
}

/// By the answer's status; whether the request has ended with it.
bool HttpCode(const Transfer& transfer, const DownloadHandler& received, AccessContainer& worker) {
  switch (static_cast<Code>(transfer.Status())) {
    case Code::STATUS_OK: {
      // Stays false when handling the answer throws; the player is then told that it can't be
      // used.
      bool isEnded = false;
      if (!Attempt("The answer to " + worker.container.Url(),
                   [&] { isEnded = SuccessResponse(transfer, received, worker); })) {
        TellUnusable(worker);
      }
      return isEnded;
    }
    case Code::NONE:
      // No status has come from a server, so the player is offered another try.
      GameManager::Instance()->HideLoadingForNow([] { Tell({Notice::Way::RETRY}); });
      return false;
    case Code::STATUS_MAINTENANCE:
      GameManager::Instance()->GoMaintenance();
      return false;
    case Code::STATUS_FORCE_UPDATE:
      Tell({Notice::Way::UPDATE});
      return false;
    case Code::NOT_FOUND:
      // Counts as ended, so the queue goes on without this resource.
      worker.DeleteCache();
      worker.Dropped();
      return true;
    case Code::STATUS_WARNING: {
      std::string text;  // a server in trouble may not even encipher
      // If deciphering fails, the text stays empty and ErrorResponse runs all the same.
      Attempt("The error of " + worker.container.Url(), [&] { text = worker.DeCryptData(received.GetText()); });
      return worker.ErrorResponse(text);
    }
    default:
      return worker.FailureResponse();
  }
}

/// None when the request can't be sent, which the player has been told.
std::unique_ptr<Transfer> Begin(AccessContainer& worker, Transfer::Receiver receive) {
  const ConnectContainer& asked = worker.container;
  const auto server = ServerConfig::serverList.find(ServerConfig::ActiveServer);
  if (server == ServerConfig::serverList.end()) {
    TellAndGoTitle(MessageConfig::NETWORK_ERROR_TITLE,
                   MessageConfig::NETWORK_ERROR_TEXT + FrontCode(NetWorkConfig::Front::CODE_9998));
    return nullptr;
  }
  const std::string address = ServerRequest::GetUrl(asked, server->second);
  std::string body, sent;
  // Writing and enciphering are separate steps, so that each failure gets its own message. The
  // second runs only if the first succeeded.
  const auto write = [&] { body = ServerRequest::GetRequestFormat(asked); };
  const auto encipher = [&] {
    sent = asked.isCrypt ? UtilSecurity::EncryptionString(body, UtilSecurity::RIJINDAEL_MANAGED_API()) : body;
  };
  const bool isPost = asked.protocol == Protocol::POST;
  if (isPost && !(Attempt("リクエスト情報が不正です。:" + address, write) &&
                  Attempt("リクエストの暗号化に失敗しました。:" + address, encipher))) {
    // The error is set first, as in Conclude, so that FailureResponse finds it in the worker.
    worker.isError = true;
    worker.errorTitle = "FC" + std::to_string(NetWorkConfig::Front::CODE_9996);
    worker.errorMsg = MessageConfig::NETWORK_ERROR_TEXT;
    worker.FailureResponse();
    return nullptr;
  }
  // The headers are made from the plain body, which they sign, though the enciphered one is sent.
  // For a GET both are empty.
  auto transfer = Transfer::Make(address, ServerRequest::CreateHeaderInfo(asked, body), std::move(receive));
  if (isPost) transfer->SetBody(std::move(sent));
  return transfer;
}

// A kept resource goes to a file. Other answers are collected by a plain DownloadHandler, whose
// size limit is higher for binary ones than for text if LARGEST_FILE exceeds LONGEST_ANSWER.
std::unique_ptr<DownloadHandler> Receiver(const AccessContainer& worker) {
  if (IsKept(worker.container)) return std::make_unique<FileDownloadHandler>(worker, patience);
  return std::make_unique<DownloadHandler>(
      patience, worker.container.isBinary ? DownloadHandler::LARGEST_FILE : DownloadHandler::LONGEST_ANSWER);
}

bool Conclude(const Transfer& transfer, const DownloadHandler& received, AccessContainer& worker) {
  // Copied on success too, which clears an error left by an earlier try.
  worker.isError = received.isError;
  worker.errorTitle = received.errTitle;
  worker.errorMsg = received.errMsg;
  // A failed transfer or receiver counts before the status: a 200 whose content was refused is
  // still a failure.
  if (transfer.HasFailed() || received.isError) return worker.FailureResponse();
  return HttpCode(transfer, received, worker);
}

/// Whether the device has a resource as it should be.
Routine Look(std::shared_ptr<AccessContainer> worker, std::shared_ptr<bool> isHere) {
  const std::string name = worker->container.Url();
  *isHere = Cache::resource().IsShipped(name);
  // Nothing shipped and nothing downloaded leaves the flag false. A downloaded file is checked
  // against the list, so a damaged one is fetched again.
  if (*isHere || !UtilFile::IsDownloaded(name)) co_return;
  const auto check = KeptFiles::CheckSum(name, worker->CachePath());
  *isHere = co_await check != nullptr;
}

/// Once: where a resource has come for the device it `isHere` now, and anything else has been answered.
Routine Fetch(std::shared_ptr<AccessContainer> worker, std::shared_ptr<bool> isHere) {
  NetWorkController& queue = *NetWorkController::Instance();
  // Declared before the transfer, whose callback refers to it, and so destroyed after it. It is
  // empty until Receiver fills it, so no data may be delivered before that.
  std::unique_ptr<DownloadHandler> received;
  const auto transfer = Begin(*worker, [&received](std::string_view data) { return received->ReceiveData(data); });
  if (!transfer) co_return;
  received = Receiver(*worker);  // its patience begins here: the first transfer had to be loaded
  while (!received->isError && !transfer->IsDone()) {
    // Leaving drops the transfer and reports nothing to the queue.
    if (queue.Current() != worker) co_return;  // nobody wants it any more
    if (received->CheckTimeOut()) {
      // With retryCount 2, the first timeout leaves 1 and marks an automatic retry; the next
      // leaves 0 and becomes a failure.
      worker->isAutoRetryStart = --worker->retryCount > 0;
      if (!worker->isAutoRetryStart) worker->FailureResponse();
      co_return;
    }
    co_await NextFrame();
  }
  const bool hasCome = !transfer->HasFailed() && transfer->Status() == 200;
  // Completing may still find an error, so isError is read again after it, before the resource
  // counts as here.
  if (hasCome) co_await received->CompleteContent();
  *isHere = hasCome && !received->isError && IsKept(worker->container);
  // A resource that is here isn't concluded: Carry has it read next.
  if (!*isHere && Conclude(*transfer, *received, *worker)) queue.End(*worker);
  GameManager::Instance()->MemoryCacheAll(worker->container.protocol == Protocol::POST ? 0 : worker->accessOrder);
}

}  // namespace

Routine Carry(std::shared_ptr<AccessContainer> worker) {
  if (worker->container.protocol == Protocol::GAME_LIB) {
    co_await GameLib(worker);
    co_return;
  }
  // Shared, because a routine gives back no value: Look and Fetch write it and Carry reads it
  // after each.
  const auto isHere = std::make_shared<bool>(false);
  if (IsKept(worker->container)) co_await Look(worker, isHere);
  if (!*isHere) co_await Fetch(worker, isHere);
  // Reached by a resource found on the device and by one just fetched alike.
  if (*isHere) co_await NetWorkController::Instance()->Read(worker);
}

void Start() {
  // From here on the queue sends its requests through Carry, and stories load through
  // StoryDownload.
  NetWorkController::Instance()->transport = Carry;
  Novel::ResourceLoad::fetch = Novel::StoryDownload::Fetch;
}

}  // namespace Zeph::ServerTransport
