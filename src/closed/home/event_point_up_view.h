#pragma once

#include "core/engine.h"
#include "engine/scene/component.h"

namespace Zeph {

/// Marks an event that gives more points for a while.
class EventPointUpView : public Component {
 public:
  Ref<Node> imgLevelObject;

  void SetView(bool isPointUp);

  void Wire(Wires& w) override;
};

}  // namespace Zeph
