#pragma once

#include <string>

#include "ui/system/base_content_page.h"

namespace Zeph {

/// What the page "Fade" is opened with.
struct FadeArgs {
  Action fadeCallback;
  std::string nextSceneName;
};

/// An empty page between two others. It runs an action once the last page is gone, which then opens the next one.
class FadeCanvasController : public BaseContentPage {
 public:
  static constexpr const char* PAGE = "Fade";
  using Args = FadeArgs;

  Action fadeCallback;

  /// The message goes to the log.
  void BackToTitle(const std::string& errMsg);

 protected:
  void OnStart() override;
  void OnClickBackKey() override {}
};

}  // namespace Zeph
