#include "devtools/my_bug_report_api.h"
#include "devtools/my_bug_report_sheet_controller.h"
#include "devtools/my_bug_report_tab_controller.h"
#include "engine/base/log.h"
#include "engine/store/json.h"
#include "engine/widgets/button.h"
#include "engine/widgets/dropdown.h"
#include "engine/widgets/label.h"
#include "engine/widgets/text_input.h"
#include "engine/widgets/toggle.h"
#include "tests/net/loopback_server.h"
#include "tests/support/running_game.h"
#include "ui/dialogs/simple_dialog.h"

using namespace Zeph;

namespace {

/// Somebody has written a report, and has a server.
class BugReportTest : public GameAtPage {
 protected:
  BugReportTest() {
    ChatAPISetting::ChatApiUrl = server.address + "api";
    ChatAPISetting::WebHookUrl = server.address + "hook";
    ChatAPISetting::AccessToken = "a secret";
    Come<MyBugReportTabController>({.screenShot = "a picture"});
    Sheet().description->SetText("灯りが\n消えない");
    LogInfo("what was before");
  }
  ~BugReportTest() override {
    ChatAPISetting::ChatApiUrl = ChatAPISetting::WebHookUrl = ChatAPISetting::AccessToken = "";
    PostModeSetting::isSendScreenShot = PostModeSetting::isSendSystemInfo = PostModeSetting::isSendConsoleLog =
        true;
    PostModeSetting::PostMode = PostModeSetting::PostModes::TextFile;
  }
  MyBugReportSheetController& Sheet() { return *Part("sheet").Get<MyBugReportSheetController>(); }

  /// What the page says at the end.
  std::string Send() {
    Part("btnSend").Get<Button>()->clicked.Emit();
    Await([] { return DialogManager::Instance()->Current(); });
    const auto* dialog = dynamic_cast<SimpleDialog*>(DialogManager::Instance()->Current());
    return dialog ? dialog->Title->Text() + ": " + dialog->Msg->Text() : "";
  }

  LoopbackServer server;
};

bool Holds(const std::string& text, const std::string& part) { return text.find(part) != text.npos; }

TEST_F(BugReportTest, GoesAsAPictureAndOneFile) {
  EXPECT_EQ(Send(), "送りました: 知らせてくれて、ありがとう。");
  const auto requests = server.TakeRequests();
  ASSERT_EQ(requests.size(), 2u);
  for (const auto& [head, body] : requests) {
    EXPECT_TRUE(head.starts_with("POST /api/files.upload "));
    EXPECT_TRUE(Holds(body, "name=\"token\"\r\n\r\na secret\r\n"));
    EXPECT_TRUE(Holds(body, "name=\"channels\"\r\n\r\ntmp-bug-report\r\n"));
    EXPECT_TRUE(Holds(body, "灯りが\n消えない"));
  }
  EXPECT_TRUE(Holds(requests[0].body, ".png\"\r\nContent-Type: image/png\r\n\r\na picture\r\n"));
  EXPECT_TRUE(Holds(requests[1].body, "Log : what was before\n"));
}

TEST_F(BugReportTest, GoesPartByPartAndItsTextIsInTheBodyAlone) {
  Sheet().toggleUseScreenShot->SetOn(false);
  Sheet().dropdownPostMode->SetValue(static_cast<int>(PostModeSetting::PostModes::Plane));
  Sheet().email->SetText("keepers");
  Send();
  const auto requests = server.TakeRequests();
  ASSERT_EQ(requests.size(), 2u);
  for (const auto& [head, body] : requests) {
    EXPECT_TRUE(head.starts_with("POST /hook "));
    EXPECT_FALSE(Holds(head, "keepers"));
    EXPECT_EQ(nlohmann::json::parse(body).at("channel"), "#keepers");
  }
  EXPECT_TRUE(Holds(requests[0].body, "消えない"));
  EXPECT_TRUE(Holds(requests[1].body, "what was before"));
}

TEST_F(BugReportTest, IsSentOnceHoweverOftenOneAsks) {
  MyBugReportApi report({.description = "灯りが消えない"});
  Routine sending;
  Page(Loaded())->StartRoutine(sending, report.Submit());
  EXPECT_FALSE(Attempt("Again", [&] { Page(Loaded())->StartRoutine(report.Submit()); }));
  EXPECT_EQ(TakeLog(), std::vector<std::string>{"Again: BugReportApi is already sending a bug report"});
  Await([&] { return !sending.IsRunning(); });
  EXPECT_TRUE(report.WasSuccessful);
  EXPECT_EQ(server.TakeRequests().size(), 1u);
}

TEST_F(BugReportTest, EndsWithWhatFailsAndTellsNoSecret) {
  server.Answer({.status = 403, .body = "a secret"});
  EXPECT_EQ(Send(), "送れませんでした: The answer was 403");
  EXPECT_EQ(server.TakeRequests().size(), 1u);
  EXPECT_EQ(TakeLog(), std::vector<std::string>{"Bug Reporter Error: The answer was 403"});
}

TEST_F(BugReportTest, FailsAtOnceWhereAnAddressIsMissing) {
  ChatAPISetting::WebHookUrl = "";
  PostModeSetting::PostMode = PostModeSetting::PostModes::Plane;
  EXPECT_EQ(Send(), "送れませんでした: There is no address for reports");
  EXPECT_EQ(server.TakeRequests().size(), 0u);
  EXPECT_EQ(TakeLog().size(), 1u);
}

}  // namespace
