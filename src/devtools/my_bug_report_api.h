#pragma once

#include <cstdint>
#include <string>
#include <utility>
#include <vector>

#include "core/engine.h"
#include "engine/base/recent_log.h"
#include "net/server/transfer.h"

// Where reports go: a chat service. A developer's build names its own: -DZEPH_CHAT_TOKEN='"..."'. None of these may
// reach a log, and no player's build has them.
#ifndef ZEPH_CHAT_API
#define ZEPH_CHAT_API ""
#endif
#ifndef ZEPH_CHAT_WEB_HOOK
#define ZEPH_CHAT_WEB_HOOK ""
#endif
#ifndef ZEPH_CHAT_TOKEN
#define ZEPH_CHAT_TOKEN ""
#endif

namespace Zeph {

struct ChatAPISetting {
  static inline std::string ChatApiUrl = ZEPH_CHAT_API;       // takes files
  static inline std::string WebHookUrl = ZEPH_CHAT_WEB_HOOK;  // takes messages
  static inline std::string AccessToken = ZEPH_CHAT_TOKEN;
  static inline std::string Channels = "tmp-bug-report";
};

/// What a report holds, and how it is posted. The choice stays for the run.
struct PostModeSetting {
  enum class PostModes { Plane, TextFile };  // each part alone, or one file of text
  enum class ReportType { ScreenShot, SystemInfo, Console };

  static inline bool isSendScreenShot = true;
  static inline bool isSendSystemInfo = true;
  static inline bool isSendConsoleLog = true;
  static inline PostModes PostMode = PostModes::TextFile;

  static bool CheckSendFile(ReportType type);
};

struct BugReport {
  using Values = std::vector<std::pair<std::string, std::string>>;

  std::string channel{};  // empty: the usual one
  std::string description{};
  std::string screenShot{};  // a PNG; may be missing
  std::vector<std::pair<std::string, Values>> systemInfo{};
  std::vector<LogLine> log{};
};

/// Sends one report.
class MyBugReportApi {
 public:
  explicit MyBugReportApi(BugReport told);

  /// Ends when all has been sent, or with the first part that fails. Throws while it is being sent.
  Routine Submit();

  bool WasSuccessful = false;
  std::string ErrorMessage;

 private:
  struct Post {
    std::string address;
    std::vector<Transfer::Field> form{};
    std::string message{};  // without a form
  };

  /// Each part alone, or all words in one file.
  Routine SubmitPlane();
  Routine SubmitTextFile();
  Routine Send(std::vector<Post> posts);
  bool Has(PostModeSetting::ReportType type) const;

  Post BuildScreenShotUploadRequest() const;
  Post BuildAllReportTextRequest() const;
  Post BuildJsonRequest(PostModeSetting::ReportType type) const;
  Post UploadRequest(const std::string& title, Transfer::Field file) const;
  std::string Titled(const std::string& name) const;
  const std::string& Channel() const;
  std::string Fault(const std::vector<Post>& posts) const;
  void SetCompletionState();

  BugReport report;
  bool isBusy = false;
  uint32_t logId;  // tells the parts of a report that they belong together
};

}  // namespace Zeph
