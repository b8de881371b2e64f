#pragma once

#include "ui/system/base_content_page.h"

namespace Zeph::Option {

/// The options. They are on the sheet that the page holds.
class OptionCanvasController : public BaseContentPage {
 public:
  static constexpr const char* PAGE = "Option";

 protected:
  void OnAwake() override;
};

}  // namespace Zeph::Option
