#pragma once

#include "core/engine.h"
#include "engine/scene/component.h"

namespace engine {
class Label;
}

namespace Zeph {

/// What one sees of a dialog, in the middle of its rectangle: as high as its message needs.
class DialogPaper : public Component {
 public:
  Ref<Label> Msg;

  /// After the message, or the room around it, has changed.
  void Fit();

  void Wire(Wires& w) override;

 protected:
  void OnEnable() override { Fit(); }
};

}  // namespace Zeph
