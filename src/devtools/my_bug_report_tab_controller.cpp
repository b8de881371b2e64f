/*
 * Opens the report page with a picture of the page before it, and on a tap joins the sheet's words
 * with that picture, facts about the system and the recent log. The sending runs on the
 * GameManager and not on this page, so it outlives the page.
 */
#include "devtools/my_bug_report_tab_controller.h"

#include <sys/utsname.h>

#include "core/util_string.h"
#include "devtools/my_bug_report_sheet_controller.h"
#include "engine/app.h"
#include "engine/base/routine.h"
#include "engine/platform/view.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "engine/window/picture.h"
#include "game/game_manager.h"
#include "ui/dialogs/common_dialog.h"
#include "ui/input/ui_click_extension.h"

namespace Zeph {
namespace {

const Kind<MyBugReportTabController> kind("MyBugReportTabController");

/// Goes on when the page is left: half a report helps nobody.
Routine Send(BugReport report, Ref<Button> button) {
  // Each tap makes its own MyBugReportApi, whose busy check would not see another one; the button
  // prevents a second report meanwhile.
  button->SetInteractable(false);
  MyBugReportApi api(std::move(report));
  co_await api.Submit();
  // The button may have gone with its page during the wait.
  if (button) button->SetInteractable(true);
  api.WasSuccessful ? CommonDialog::OkOnly("送りました", "知らせてくれて、ありがとう。")
                    : CommonDialog::OkOnly("送れませんでした", api.ErrorMessage);
}

}  // namespace

void MyBugReportTabController::Open(BaseContentPage& from) {
  from.GoTo<MyBugReportTabController>({TakePicture(App::Get())});
}

void MyBugReportTabController::Wire(Wires& w) { w(sheet, "sheet")(btnSend, "btnSend"); }

void MyBugReportTabController::OnStart() {
  sheet->Initialize(!GetArgs<Args>().screenShot.empty());
  OnTap(*btnSend, *this, [this] { GameManager::Instance()->StartRoutine(Send(Report(), btnSend)); });
}

BugReport MyBugReportTabController::Report() const {
  BugReport report = sheet->Written();
  report.screenShot = GetArgs<Args>().screenShot;
  // Zeroed first, so that the fields are empty strings should uname fail.
  utsname system{};
  uname(&system);
  const Vec2 size = App::Get().view.Size();
  report.systemInfo = {
      {"ゲーム", {{"ページ", cameFrom}, {"画面", UtilString::Format("{0} x {1}", int(size.x), int(size.y))}}},
      {"機械", {{"システム", std::string(system.sysname) + " " + system.release}, {"型", system.machine}}}};
  report.log = RecentLog();
  return report;
}

}  // namespace Zeph
