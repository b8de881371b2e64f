#pragma once

#include "ui/system/base_content_page.h"

namespace Zeph {

/// Asks whether the game may send notifications. This edition sends none: it doesn't open the page, and the answer
/// isn't stored.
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
