#pragma once

#include <string>

#include "core/engine.h"
#include "engine/base/signal.h"
#include "engine/scene/component.h"

namespace Zeph {

/// Tells which animation of its node has come to its end. A loop does at the end of each round.
class AnimatorFinishEventTrigger : public Component {
 public:
  /// Names of clips, in the order in which they end.
  Stream<std::string> ObservableAnimationFinish() const { return ClipSubject; }

 protected:
  void Awake() override;

 private:
  Signal<std::string> ClipSubject;
};

}  // namespace Zeph
