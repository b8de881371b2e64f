#pragma once

#include <string>

#include "ui/system/base_content_page.h"

namespace Zeph {

/// Pages of the start that no page opens by itself; a package may place them.

/// Asks whether the device may ring. The answer isn't kept.
class InitPushCanvasController : public BaseContentPage {
 public:
  static constexpr const char* PAGE = "InitPush";

 protected:
  void OnFastStart() override;
  void OnStart() override;
  void OnClickBackKey() override;

 private:
  void GoOn();
};

/// News before the title. A touch leads on.
class InitAnnouncementCanvasController : public BaseContentPage {
 public:
  static constexpr const char* PAGE = "InitAnnouncement";

  void Touch() { StartNextScene("Title"); }

 protected:
  void OnFastStart() override;
  void OnStart() override;
  void OnClickBackKey() override;
};

}  // namespace Zeph
