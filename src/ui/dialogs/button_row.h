#pragma once

#include "engine/scene/component.h"

namespace Zeph {

/// The buttons at the foot of a dialog: those that are shown share its width. One alone stands in the middle and
/// isn't wider than a button should be.
class ButtonRow : public engine::Component {
 public:
  float space = 16;

  void Arrange();
  void Wire(engine::Wires& w) override;

 protected:
  void OnEnable() override { Arrange(); }
  void LateUpdate() override { Arrange(); }
};

}  // namespace Zeph
