#pragma once

#include "core/engine.h"
#include "engine/scene/component.h"

namespace Zeph {

/// How the buttons at the top right of the home screen appear.
class RightTopUIOptionData : public Component {
 public:
  /// Seconds from one to the next.
  float betweenButtonToButtonSpan = 0.5f;

  void Wire(Wires& w) override;
};

}  // namespace Zeph
