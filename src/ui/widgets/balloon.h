#pragma once

#include <string>

#include "core/engine.h"
#include "engine/base/geometry.h"
#include "engine/base/signal.h"
#include "engine/scene/component.h"

namespace engine {
class Label;
}

namespace Zeph {

/// One kind of speech balloon. Its node is the tip of its tail, where the speaker is; its paper grows with what it
/// says.
class Balloon : public Component {
 public:
  enum Type { PARTNER, FORMATION_1, FORMATION_2, FORMATION_3, FORMATION_4, FORMATION_5, SECRET, MAX };

  Ref<Node> paper;
  Ref<Label> txtMessage;
  Property<std::string> messageProperty;

  /// A font size of -1 keeps the label's own.
  Balloon& SetMessage(const std::string& msg, int fontSize = -1);
  /// Shrinks back to the speaker, then destroys the manager's node.
  void Close();

  void Wire(Wires& w) override;

 protected:
  void Awake() override;
  void OnEnable() override;

 private:
  void Fit();

  float widest = 320;  // the longest line of its text
  Vec2 smallest;       // its size in the layout
};

}  // namespace Zeph
