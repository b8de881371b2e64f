#pragma once

#include <any>
#include <utility>
#include <vector>

namespace Zeph::System {

/// What frames a page, set in the root element of its layout.
struct ContentOption {
  bool visibleHeader = false;
  bool visibleFooter = false;
  bool visibleTitle = false;
  bool visiblePrevBtn = false;
  bool visibleBg = false;
  bool visibleTouchEffect = true;
  std::any args;
  bool visibleFade = true;
  /// The page calls StartFadeInEffect itself.
  bool isManualFade = false;
  /// 60 frames a second instead of 30 while the page lives.
  bool isUseFastFps = false;

  /// What the words of chrome="header title" switch on.
  std::vector<std::pair<const char*, bool*>> Chrome() {
    return {{"header", &visibleHeader},
            {"footer", &visibleFooter},
            {"title", &visibleTitle},
            {"back", &visiblePrevBtn},
            {"background", &visibleBg}};
  }
};

}  // namespace Zeph::System
