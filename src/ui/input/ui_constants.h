#pragma once

namespace Zeph {

struct UIConstants {
  /// Milliseconds in which one button acts once.
  static constexpr int TAP_INTERVAL = 1000;
};

}  // namespace Zeph
