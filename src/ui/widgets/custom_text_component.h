#pragma once

#include <string>

#include "core/engine.h"
#include "engine/base/routine.h"
#include "engine/scene/component.h"
#include "engine/text/markup.h"

namespace engine {
class Label;
}

namespace Zeph {

/// Writes a message sign by sign. It is laid out whole before, so that no sign moves while others come.
class CustomTextComponent : public Component {
 public:
  Ref<Label> textComponent;
  /// Off: messages stand there at once.
  bool useTextSpeed = true;

  /// Writes a message at `speed` seconds a character. It replaces one that is still being written, whose action
  /// doesn't run. Neither does that of an empty message, which has nothing to write.
  void Activate(std::string_view message, float speed, Action endAction = {});
  void Activate(MarkedText message, float speed, Action endAction = {});
  /// Lays a message out without showing any of it.
  void Init(MarkedText message, float speed);
  /// 0 or less shows the rest of the message at its next step.
  void SetTextPlaySpeed(float speed) { textSpeed = speed; }
  float GetTextPlaySpeed() const { return textSpeed; }

  void Wire(Wires& w) override;

 private:
  Routine Display();

  float textSpeed = 0;
  Action textEndCallback;
  Routine display;
};

}  // namespace Zeph
