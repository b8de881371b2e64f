/*
 * Holds what the kinds of request have in common: deciphering, reading a server's common block,
 * running the caller's callbacks and telling the player about errors. An error answer passes from
 * ErrorResponse to the caller's own callback and becomes a notice only if nobody deals with it; an
 * unreadable one ends in FailureResponse. The status travels through the shared
 * Requests::LastWord, so ResponseCommon has to succeed before anyone reads it.
 */
#include "net/access_container.h"

#include "core/message_config.h"
#include "core/screen.h"
#include "core/utility_date_time.h"
#include "engine/base/log.h"
#include "engine/store/json.h"
#include "net/cache/util_file.h"
#include "net/cache/util_security.h"
#include "net/common.h"
#include "net/net_work_config.h"
#include "net/requests.h"
#include "net/server_config.h"

namespace Zeph {

using nlohmann::json;
using namespace MessageConfig;

void AccessContainer::RetryStart() {
  // The number of retries left isn't touched here.
  isAutoRetryStart = isRetryStart = isError = false;
  errorMsg.clear();
}

Routine AccessContainer::LoadCacheAndroid(std::function<void(Answer)> getCallback) {
  // By default nothing is read from the package, and the callback gets its empty answer at once.
  getCallback({});
  co_return;
}

std::string AccessContainer::DeCryptData(const std::string& data) const {
  return container.isCrypt ? UtilSecurity::DecryptionString(data) : data;
}

bool AccessContainer::ResponseData(std::string& text, const std::string&) const {
  text = DeCryptData(text);
  return false;
}

std::string AccessContainer::CachePath() const { return UtilFile::LocalDownloadPath() + container.UrlCrypt(); }

bool AccessContainer::DeleteCache() const {
  // This has to be asked before the deletion, which would leave nothing to find.
  const bool isKept = UtilFile::IsDownloaded(container.Url());
  UtilFile::DeleteCacheFile(container.Url(), false);
  return isKept;
}

void AccessContainer::Succeed(const Answer& answer) const {
  // At most one of the two runs; without either, the answer is dropped.
  if (container.successCallBack2) {
    container.successCallBack2(answer, container.args);
  } else if (container.successCallBack) {
    container.successCallBack(answer);
  }
}

// ---------------------------------------------------------------- a server's answer

json AccessContainer::ResponseCommon(const std::string& text) {
  const json answer = engine::ParseForeign(text);
  // Valid JSON isn't enough: without an object that holds "common" the result is null, which
  // callers treat as no usable answer.
  if (!answer.is_object() || !answer.contains("common")) return {};
  Common& common = Requests::LastWord();
  if (!Attempt("A server's answer", [&] { common.Overwrite(answer["common"]); })) return {};
  UtilityDateTime::SetServerDateDiff(common.system.server_date_time);
  return answer;
}

bool AccessContainer::ErrorResponse(const std::string& answer) {
  if (ResponseCommon(answer).is_null()) return FailureResponse();
  const CommonStatus& status = Requests::LastWord().status;
  // This one code skips the caller's error callback and goes straight to a notice.
  if (status.code != NetWorkConfig::CODE_99018) return ErrorResponseCallBack(answer);
  Tell({Notice::Way::LEAVE, COMMON_ERROR_TITLE + ("(" + std::to_string(status.code) + ")"), status.msg});
  return false;
}

bool AccessContainer::IsHeard(const Answer& answer) const {
  // The newer form decides for itself whether the error is dealt with, and keeps the plain one
  // from running. The plain one has no say: being set is enough.
  if (container.errorCallBack2) return container.errorCallBack2(answer, container.args);
  if (container.errorCallBack) container.errorCallBack(answer);
  return container.errorCallBack != nullptr;
}

bool AccessContainer::ErrorResponseCallBack(const Answer& answer) {
  if (IsHeard(answer)) return true;
  const CommonStatus& status = Requests::LastWord().status;
  Tell({Notice::Way::RETRY, NETWORK_ERROR_TITLE + ("(" + std::to_string(status.code) + ")"),
        status.msg.empty() ? NETWORK_ERROR_TEXT : status.msg});
  return false;
}

bool AccessContainer::FailureResponse() {
  const std::string code = ServerConfig::ApiErrorCode(container.Url());
  // Without a failed transfer the answer itself was unusable, and a retry is offered. After a
  // failed one the player sees the stored message, and the only way on is the title.
  if (!isError) {
    Tell({Notice::Way::RETRY, NETWORK_ERROR_TITLE + code,
          "サーバとの通信に失敗しました\n電波状態の良いところで再度お試しください"});
    return false;
  }
  Tell({.way = Notice::Way::ANSWERS,
        .title = (errorTitle.empty() ? FILE_ERROR_TITLE : errorTitle) + code,
        .text = errorMsg,
        .answers = {{BUTTON_GO_TO_TITLE_CENTER, Requests::GoTitle}}});
  return false;
}

}  // namespace Zeph
