/*
 * Turns one bug report into posts to a chat service and sends them one after the other. Submit
 * picks separate parts or a single text file; either way all posts are built first and handed to
 * Send, which checks them together and stops at the first error. An empty ErrorMessage stands for
 * success throughout. The object has to outlive the routine, which keeps working on its members.
 */
#include "devtools/my_bug_report_api.h"

#include <chrono>
#include <stdexcept>

#include "engine/app.h"
#include "engine/base/log.h"
#include "engine/base/routine.h"
#include "engine/store/json.h"

namespace Zeph {
namespace {

using nlohmann::json;
using Type = PostModeSetting::ReportType;

constexpr const char* UploadEndPoint = "/files.upload";
constexpr const char* UserName = "Debug Console";
constexpr const char* SystemInfoColor = "#000000";
constexpr const char* ErrorLogColor = "#FF0000";
constexpr const char* WarningLogColor = "#FFD700";
constexpr const char* NormalLogColor = "#708090";
// Counted for each post anew: a report in three posts may take up to three minutes.
constexpr std::chrono::seconds patience(60);

struct Look {
  const char* name;
  const char* color;
};
// Any level besides error and warning counts as a plain log line.
Look LookOf(LogLevel level) {
  return level == LogLevel::Error     ? Look{"Error", ErrorLogColor}
         : level == LogLevel::Warning ? Look{"Warning", WarningLogColor}
                                      : Look{"Log", NormalLogColor};
}

// A pair of "A" and "1" becomes the line "A : 1".
std::string Lines(const BugReport::Values& values) {
  std::string text;
  for (const auto& [name, value] : values) text += name + " : " + value + "\n";
  return text;
}

json BuildSystemInfoJsonRequest(const BugReport& report) {
  json parts = json::array();
  for (const auto& [category, values] : report.systemInfo) {
    parts.push_back({{"color", SystemInfoColor}, {"title", category}, {"text", Lines(values)}});
  }
  return parts;
}

json BuildConsoleLogJsonRequest(const BugReport& report) {
  json parts = json::array();
  for (const LogLine& line : report.log) {
    const auto [name, color] = LookOf(line.level);
    parts.push_back({{"color", color}, {"title", name}, {"text", line.text}, {"fallback", line.text}});
  }
  return parts;
}

/// What was logged may be cut within a sign.
std::string Dump(const json& message) { return message.dump(-1, ' ', false, json::error_handler_t::replace); }

// Without form fields the message goes out as a JSON body; a form is not JSON and so gets no
// header that says so. The receiver accepts the answer's bytes and drops them, as only failure and
// status are looked at.
std::unique_ptr<Transfer> Begin(const std::string& address, const std::vector<Transfer::Field>& form,
                                const std::string& message) {
  const std::vector<std::string> headers{"Content-type: application/json", "Accept: application/json"};
  auto transfer = Transfer::Make(address, form.empty() ? headers : std::vector<std::string>(),
                                 [](std::string_view) { return true; });
  form.empty() ? transfer->SetBody(message) : transfer->SetForm(form);
  return transfer;
}

// An empty result means success. The order matters: only a finished transfer is asked for its
// outcome, and its own failure tells more than a status. A 404 gives "The answer was 404".
std::string FaultOf(const Transfer& transfer, bool isDone) {
  if (!isDone) return "No answer came";
  if (transfer.HasFailed()) return transfer.Failure();
  if (transfer.Status() == 0) return "Completion State Unknown";
  return transfer.Status() == 200 ? "" : "The answer was " + std::to_string(transfer.Status());
}

}  // namespace

bool PostModeSetting::CheckSendFile(ReportType type) {
  switch (type) {
    case Type::ScreenShot:
      return isSendScreenShot;
    case Type::SystemInfo:
      return isSendSystemInfo;
    case Type::Console:
      return isSendConsoleLog;
  }
  return true;
}

MyBugReportApi::MyBugReportApi(BugReport told)
    : report(std::move(told)), logId(static_cast<uint32_t>(App::Get().random())) {}

Routine MyBugReportApi::Submit() {
  // This is no coroutine itself, so the flag is set and the throw happens at the call, before
  // anything is awaited. SetCompletionState clears the flag, after which the same object may send
  // again.
  if (std::exchange(isBusy, true)) throw std::logic_error("BugReportApi is already sending a bug report");
  return PostModeSetting::PostMode == PostModeSetting::PostModes::Plane ? SubmitPlane() : SubmitTextFile();
}

Routine MyBugReportApi::SubmitPlane() {
  std::vector<Post> posts;
  if (Has(Type::ScreenShot)) posts.push_back(BuildScreenShotUploadRequest());
  if (Has(Type::SystemInfo)) posts.push_back(BuildJsonRequest(Type::SystemInfo));
  if (Has(Type::Console)) posts.push_back(BuildJsonRequest(Type::Console));
  return Send(std::move(posts));
}

Routine MyBugReportApi::SubmitTextFile() {
  std::vector<Post> posts;
  if (Has(Type::ScreenShot)) posts.push_back(BuildScreenShotUploadRequest());
  // One switch stands for the whole text here: description, system info and log go in the same
  // file.
  if (Has(Type::SystemInfo)) posts.push_back(BuildAllReportTextRequest());
  return Send(std::move(posts));
}

bool MyBugReportApi::Has(Type type) const {
  // A picture needs its switch and some bytes; the other parts need only their switch.
  return PostModeSetting::CheckSendFile(type) && (type != Type::ScreenShot || !report.screenShot.empty());
}

// The posts are taken by value, so that the coroutine still owns them after its waits, when the
// caller's vector is gone.
Routine MyBugReportApi::Send(std::vector<Post> posts) {
  ErrorMessage = Fault(posts);
  // A fault found beforehand keeps the loop from running at all, and an error in one post keeps
  // the next from being sent.
  for (size_t i = 0; i < posts.size() && ErrorMessage.empty(); ++i) {
    const Post& post = posts[i];
    std::unique_ptr<Transfer> transfer;
    // Leaves the loop and not the routine: SetCompletionState must still run, or the object would
    // stay busy for good.
    if (!Attempt("A bug report", [&] { transfer = Begin(post.address, post.form, post.message); })) {
      ErrorMessage = "Nothing can be sent";
      break;
    }
    // A steady clock, so that a change of the device's time neither shortens nor stretches the
    // wait.
    const auto end = std::chrono::steady_clock::now() + patience;
    while (!transfer->IsDone() && std::chrono::steady_clock::now() < end) co_await NextFrame();
    ErrorMessage = FaultOf(*transfer, transfer->IsDone());
  }
  SetCompletionState();
}

/// Before anything is sent: a report arrives whole, or its sender hears at once why not.
std::string MyBugReportApi::Fault(const std::vector<Post>& posts) const {
  if (posts.empty()) return "There is nothing to send";
  for (const Post& post : posts) {
    if (post.address.empty()) return "There is no address for reports";
  }
  return "";
}

void MyBugReportApi::SetCompletionState() {
  isBusy = false;
  WasSuccessful = ErrorMessage.empty();
  if (!WasSuccessful) LogError("Bug Reporter Error: " + ErrorMessage);
}

// ---------------------------------------------------------------- what is sent

std::string MyBugReportApi::Titled(const std::string& name) const {
  return name + " (" + std::to_string(logId) + ")";
}

const std::string& MyBugReportApi::Channel() const {
  return report.channel.empty() ? ChatAPISetting::Channels : report.channel;
}

MyBugReportApi::Post MyBugReportApi::UploadRequest(const std::string& title, Transfer::Field file) const {
  const std::string& api = ChatAPISetting::ChatApiUrl;
  // An empty base stays empty instead of becoming "/files.upload"; otherwise Fault would not
  // notice that the address is missing.
  return {api.empty() ? "" : api + UploadEndPoint,
          {{"token", ChatAPISetting::AccessToken},
           {"channels", Channel()},
           {"username", UserName},
           {"title", title},
           std::move(file)}};
}

MyBugReportApi::Post MyBugReportApi::BuildScreenShotUploadRequest() const {
  const std::string title = Titled("ScreenShot");
  Post post = UploadRequest(title, {"file", report.screenShot, title + ".png", "image/png"});
  // The description travels with the picture as its comment, since the picture is posted on its
  // own.
  post.form.push_back({"initial_comment", report.description});
  return post;
}

MyBugReportApi::Post MyBugReportApi::BuildAllReportTextRequest() const {
  std::string text = "BugReport<" + std::to_string(logId) + ">\nEmail : " + report.channel +
                     "\n--------------Description-------------------\n" + report.description +
                     "\n--------------SystemInfo-------------------\n";
  for (const auto& [category, values] : report.systemInfo) text += "■" + category + "\n" + Lines(values);
  text += "--------------Console-------------------\n";
  for (const LogLine& line : report.log) text += std::string(LookOf(line.level).name) + " : " + line.text + "\n";
  const std::string title = Titled("BugReport");
  return UploadRequest(title, {"file", text, title + ".txt", "text/plain"});
}

// Leaves the form empty, which makes Begin send the message as JSON. The description goes with the
// system info alone, so that it does not appear again above the log.
MyBugReportApi::Post MyBugReportApi::BuildJsonRequest(Type type) const {
  const bool isLog = type == Type::Console;
  return {ChatAPISetting::WebHookUrl,
          {},
          Dump({{"channel", "#" + Channel()},
                {"username", UserName},
                {"text", isLog ? Titled("Console") : Titled("SystemInfo") + "\n" + report.description},
                {"attachments", isLog ? BuildConsoleLogJsonRequest(report) : BuildSystemInfoJsonRequest(report)}})};
}

}  // namespace Zeph
