#pragma once

#include <string>
#include <vector>

#include "core/engine.h"
#include "engine/base/routine.h"
#include "engine/scene/component.h"

namespace engine {
class Label;
}

namespace Zeph {

/// Shows a message one character after the other; its tags are there from the start, so that each character comes
/// in its own colour and size.
class CustomTextComponent : public Component {
 public:
  Ref<Label> textComponent;
  /// Off: messages stand there at once.
  bool useTextSpeed = true;

  /// A message that is still being written gives way, and its action doesn't run. Speed: seconds a character.
  void Activate(std::string nextMessage, float speed, Action endAction = {});
  void Init(std::string nextMessage, float speed);
  /// 0 or less: what is being written is there as a whole at its next step.
  void SetTextPlaySpeed(float speed) { textSpeed = speed; }
  float GetTextPlaySpeed() const { return textSpeed; }

  void Wire(Wires& w) override;

 private:
  /// One tag of the message; positions are UTF-16 units.
  struct MatchData {
    std::u16string str;
    size_t index;
    size_t len;
  };

  void Parse();
  Routine Display();
  /// The beginning of the message, and all tags of the rest.
  void Show(size_t length);
  size_t PassTags(size_t at);
  size_t NextCharacter(size_t at) const;

  std::u16string message;
  std::vector<int> characterEnds;
  std::vector<MatchData> groupCollection;
  size_t groupIndex = 0;
  float textSpeed = 0;
  Action textEndCallback;
  Routine display;
};

}  // namespace Zeph
