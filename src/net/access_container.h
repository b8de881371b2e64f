#pragma once

#include <functional>
#include <nlohmann/json_fwd.hpp>
#include <string>
#include <utility>

#include "core/engine.h"
#include "net/connect_container.h"

namespace Zeph {

/// A request on its way. The queue keeps it until it has ended; each kind of request says how its answer is read
/// and what its caller gets.
class AccessContainer {
 public:
  explicit AccessContainer(ConnectContainer request) : container(std::move(request)) {}
  virtual ~AccessContainer() = default;
  AccessContainer(const AccessContainer&) = delete;
  AccessContainer& operator=(const AccessContainer&) = delete;

  ConnectContainer container;

  /// The player wants to retry: the queue starts the request again with all its retries.
  bool isRetryStart = false;
  /// A time-out with retries left: the queue starts it again.
  bool isAutoRetryStart = false;
  /// The queue drops it at its next frame.
  bool isNextStart = false;
  int retryCount = 3;
  /// Its place among the requests since the queue was last empty.
  int accessOrder = 0;

  /// The transfer itself failed, and what the player is told then.
  bool isError = false;
  std::string errorTitle;
  std::string errorMsg;

  /// Forgets the last try.
  void RetryStart();

  /// Reads a resource from the package and hands the callback, once, what SuccessResponse takes; an empty answer
  /// when it can't be read.
  virtual Routine LoadCacheAndroid(std::function<void(Answer)> getCallback);
  /// The same for bytes that a server sent.
  virtual Answer FromBytes(std::string bytes) const { return bytes; }

  // How a request ends. Each answers whether it has really ended; if not, it stays for a retry.

  /// Hands the answer to the caller.
  virtual bool SuccessResponse(const Answer& answer) = 0;
  /// The server has answered with an error.
  bool ErrorResponse(const std::string& answer);
  /// No usable answer came.
  bool FailureResponse();
  /// There is nobody to answer the request.
  virtual void Dropped() {}

  // ---- transfers

  virtual std::string DeCryptData(const std::string& data) const;
  /// Deciphers a text; true rejects it, because it isn't what the server signed.
  virtual bool ResponseData(std::string& text, const std::string& signature) const;

  /// Where a downloaded resource is kept.
  std::string CachePath() const;
  /// Deletes the downloaded file, and answers whether there was one.
  bool DeleteCache() const;

 protected:
  /// Reads a server's answer and takes over its common block; null when it isn't one.
  static nlohmann::json ResponseCommon(const std::string& text);
  bool ErrorResponseCallBack(const Answer& answer);
  /// Whether the caller deals with an error himself: then nobody else needs to be told.
  bool IsHeard(const Answer& answer) const;
  /// Runs the caller's callback: successCallBack2 if it is set, or else successCallBack.
  void Succeed(const Answer& answer) const;
};

}  // namespace Zeph
