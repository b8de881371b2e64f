#pragma once

#include <any>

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
};

}  // namespace Zeph::System
