#pragma once

#include "core/engine.h"
#include "devtools/my_bug_report_api.h"
#include "engine/scene/component.h"

namespace engine {
class Dropdown;
class TextInput;
class Toggle;
}  // namespace engine

namespace Zeph {

/// What a developer writes about a fault, and what goes with it.
class MyBugReportSheetController : public Component {
 public:
  Ref<TextInput> description, email;
  Ref<Toggle> toggleUseScreenShot, toggleUseConsoleLog;
  Ref<Dropdown> dropdownPostMode;

  /// Shows what was chosen the last time.
  void Initialize(bool hasScreenShot);
  /// What he wrote.
  BugReport Written() const;

  void Wire(Wires& w) override;

 private:
  void ChangeUseScreenShot(bool isUsed);
  void ChangeUseConsoleLog(bool isUsed);
  void ChangePostMode(int mode);
};

}  // namespace Zeph
