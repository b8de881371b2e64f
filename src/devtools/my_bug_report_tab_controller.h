#pragma once

#include <string>

#include "devtools/my_bug_report_api.h"
#include "ui/system/base_content_page.h"

namespace engine {
class Button;
}

namespace Zeph {

class MyBugReportSheetController;

/// For developers: tells the others of a fault.
class MyBugReportTabController : public BaseContentPage {
 public:
  static constexpr const char* PAGE = "BugReport";
  struct Args {
    std::string screenShot{};  // a PNG
  };
  /// With a picture of the page that is left for it.
  static void Open(BaseContentPage& from);

  Ref<MyBugReportSheetController> sheet;
  Ref<Button> btnSend;

  void Wire(Wires& w) override;

 protected:
  void OnStart() override;

 private:
  BugReport Report() const;
};

}  // namespace Zeph
