#pragma once

#include <functional>

#include "core/engine.h"
#include "engine/base/routine.h"
#include "engine/scene/component.h"

namespace Zeph {

/// One step that leads the player through dialogs. It says how it ended and is gone.
class DialogProcess : public Component {
 public:
  std::function<void(int)> finishedCallbackNum;
  std::function<void(bool)> finishedCallbackFlag;

 protected:
  /// Tells both when all dialogs have gone.
  Routine Finish(int next);
};

}  // namespace Zeph
