#pragma once

#include "core/engine.h"
#include "engine/widgets/control.h"

namespace Zeph {

/// Takes taps without showing anything.
class EmptyClickTarget : public Control, public ClickListener {
 public:
  /// Each tap, also one that the control's switch or a lock would refuse.
  Signal<> onClick;

  Stream<> OnClickAsObservable();

  void OnPointerClick(const PointerEvent&) override { onClick.Emit(); }
};

}  // namespace Zeph
