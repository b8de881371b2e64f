#pragma once

#include "ui/system/base_content_page.h"

namespace Zeph {

/// News before the title. A touch leads on. No page opens this one; a package may place it.
class InitAnnouncementCanvasController : public BaseContentPage {
 public:
  static constexpr const char* PAGE = "InitAnnouncement";

 protected:
  void OnFastStart() override;
  void OnStart() override;
  void OnClickBackKey() override;
};

}  // namespace Zeph
