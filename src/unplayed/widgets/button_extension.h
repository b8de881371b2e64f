#pragma once

#include "core/engine.h"
#include "engine/base/signal.h"

namespace engine {
class Button;
}

namespace Zeph {

struct ButtonExtension {
  /// After one click, the others are dropped for UIConstants::TAP_INTERVAL.
  static Stream<> OnClickAsObservableAndInterval(Button& button);
};

}  // namespace Zeph
