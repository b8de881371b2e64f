#pragma once

#include "core/engine.h"
#include "engine/scene/component.h"

namespace engine {
class Label;
}

namespace Zeph {

/// The visible paper of a dialog, in the middle of its node. It is as high as the message needs.
class DialogPaper : public Component {
 public:
  Ref<Label> Msg;

  /// Call this after the message, or the room around it, has changed.
  void Fit();

  void Wire(Wires& w) override;

 protected:
  void OnEnable() override { Fit(); }
};

}  // namespace Zeph
