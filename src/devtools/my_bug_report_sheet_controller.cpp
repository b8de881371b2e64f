/*
 * Ties the sheet's inputs to the static PostModeSetting, where the choices last for the run and
 * MyBugReportApi reads them. Initialize shows the stored choices and then listens for changes; the
 * two text fields are read only when Written is called.
 */
#include "devtools/my_bug_report_sheet_controller.h"

#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/dropdown.h"
#include "engine/widgets/text_input.h"
#include "engine/widgets/toggle.h"

namespace Zeph {
namespace {

const Kind<MyBugReportSheetController> kind("MyBugReportSheetController");

}  // namespace

void MyBugReportSheetController::Wire(Wires& w) {
  w(description, "description")(email, "email")(toggleUseScreenShot, "toggleUseScreenShot");
  w(toggleUseConsoleLog, "toggleUseConsoleLog")(dropdownPostMode, "dropdownPostMode");
}

void MyBugReportSheetController::Initialize(bool hasScreenShot) {
  toggleUseScreenShot->SetInteractable(hasScreenShot);
  toggleUseScreenShot->SetOn(hasScreenShot && PostModeSetting::isSendScreenShot);
  toggleUseConsoleLog->SetOn(PostModeSetting::isSendConsoleLog);
  // The dropdown's entries must keep the order of PostModes: 0 is Plane, 1 is TextFile.
  dropdownPostMode->SetValue(static_cast<int>(PostModeSetting::PostMode));
  // Listening starts after the values are set: without a picture the toggle goes off, yet the
  // remembered choice stays.
  toggleUseScreenShot->changed.Subscribe(*this, [this](bool isUsed) { ChangeUseScreenShot(isUsed); });
  toggleUseConsoleLog->changed.Subscribe(*this, [this](bool isUsed) { ChangeUseConsoleLog(isUsed); });
  dropdownPostMode->changed.Subscribe(*this, [this](int mode) { ChangePostMode(mode); });
}

BugReport MyBugReportSheetController::Written() const {
  // An empty email leaves the channel empty, and MyBugReportApi then takes the usual one.
  return {.channel = email->Text(), .description = description->Text()};
}

void MyBugReportSheetController::ChangeUseScreenShot(bool isUsed) { PostModeSetting::isSendScreenShot = isUsed; }

void MyBugReportSheetController::ChangeUseConsoleLog(bool isUsed) {
  PostModeSetting::isSendSystemInfo = PostModeSetting::isSendConsoleLog = isUsed;
}

void MyBugReportSheetController::ChangePostMode(int mode) {
  PostModeSetting::PostMode = PostModeSetting::PostModes{mode};
}

}  // namespace Zeph
