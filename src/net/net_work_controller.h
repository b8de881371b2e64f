#pragma once

#include <string>

#include "core/engine.h"
#include "engine/scene/component.h"

namespace Zeph {

/// The request queue. Nothing is queued yet: what it does with its current request ends the loading indicator alone.
class NetWorkController : public Component {
 public:
  /// Forgets the current request and the pause.
  void Clear();
  void Cancel() { Clear(); }
  /// Starts the current request again.
  void RetryStart() {}
  void AccessPause(bool isPause) { isPaused = isPause; }
  bool IsPaused() const { return isPaused; }
  /// Drops everything and shows a page.
  void Exit(const std::string& pageName);

 private:
  bool isPaused = false;
};

}  // namespace Zeph
