#pragma once

#include "ui/system/base_content_page.h"

namespace Zeph {

/// Asks whether the device may ring. The answer isn't kept. No page opens this one; a package may place it.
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

}  // namespace Zeph
