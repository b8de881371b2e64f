/*
 * Sends one form through a Transfer and polls it once a frame, while the transfer's callback fills
 * a DownloadHandler that also keeps the time limit. Apart from that, getResponseCode picks the
 * status line from an answer's headers and parseResponseCode cuts the number out; both log what is
 * wrong and answer 0.
 */
#include "unplayed/net/table_description.h"

#include <string_view>

#include "engine/base/log.h"
#include "engine/base/number.h"
#include "engine/base/routine.h"
#include "net/server/transfer.h"
#include "unplayed/net/download_handler.h"
#include "unplayed/net/server_transport.h"

namespace Zeph::CreateJsonDataPack {

Routine GetAPI(ConnectContainer contain) {
  LogInfo("HTTP通信(URL):" + contain.Url());
  // Declared before the request, so that it is destroyed after it: the request's callback holds a
  // reference to it.
  DownloadHandler received(ServerTransport::patience, DownloadHandler::LONGEST_ANSWER);
  const auto request =
      Transfer::Make(contain.Url(), {}, [&received](std::string_view part) { return received.ReceiveData(part); });
  request->SetForm({{"hoge", "fuga"}});
  while (!request->IsDone() && !received.CheckTimeOut()) co_await NextFrame();
  if (!request->IsDone() || request->HasFailed()) {
    LogInfo("HTTP通信(error):" + (request->HasFailed() ? request->Failure() : "Request timeout"));
    co_return;
  }
  LogInfo("HTTP通信(レスポンス):" + received.GetText());
  if (contain.successCallBack) contain.successCallBack(received.GetText());
  LogInfo("HTTP通信:Form upload complete!");
}

int getResponseCode(const Transfer& request) {
  if (request.Status() == 0) {
    LogError("no response headers.");
    return 0;
  }
  const std::string line = request.Header("STATUS");
  if (!line.empty()) return parseResponseCode(line);
  LogError("response headers has no STATUS.");
  return 0;
}

int parseResponseCode(const std::string& statusLine) {
  // In "HTTP/1.1 200 OK" the blanks are at 8 and 12, so the code is the 3 characters from 9. A
  // line that ends right after the code has no second blank and is refused.
  const size_t first = statusLine.find(' '), second = statusLine.find(' ', first + 1);
  if (first == std::string::npos || second == std::string::npos) {
    LogError("invalid response status: " + statusLine);
    return 0;
  }
  const std::string code = statusLine.substr(first + 1, second - first - 1);
  const auto number = engine::ReadNumber<int>(code);
  if (!number) LogError("invalid response code: " + code);
  return number.value_or(0);
}

}  // namespace Zeph::CreateJsonDataPack
