#pragma once

#include "ui/system/base_content_page.h"

namespace Zeph {

/// News before the title; a touch leads on. This edition has none, and doesn't open the page.
class InitAnnouncementCanvasController : public BaseContentPage {
 public:
  static constexpr const char* PAGE = "InitAnnouncement";

  void Touch();

 protected:
  void OnFastStart() override;
  void OnStart() override;
  void OnClickBackKey() override;
};

}  // namespace Zeph
