#pragma once

#include <string>

#include "core/engine.h"
#include "engine/scene/component.h"

namespace engine {
class Animator;
class Button;
class Node;
}  // namespace engine

namespace Zeph {

class BaseDialogContent;

/// Points out what a guide speaks of, or what the player tries with his own hands: over its node the dark opens
/// softly.
class NavigationTutorialComponent : public Component {
 public:
  /// The name of the node on the page that is pointed out: this node always lies over it. Empty: it stays where the
  /// layout has it.
  std::string target;
  /// Also raises the target above the dark.
  bool isRaised = false;
  bool bgAlphaEnable = true;
  /// The opening in the dark is a rectangle instead of an ellipse.
  bool useBgRect = false;
  /// The page hears no touches.
  bool useRaycast = true;
  /// What moves when this appears, and the clip that it then plays.
  Ref<Animator> animator;
  std::string animatorTrigger;
  /// A tap on it ends the step.
  Ref<Button> button;

  /// Whether the target can be seen.
  bool IsThere() const;
  void Activate(Action endCB);

  void Wire(Wires& w) override;

 protected:
  void Awake() override;
  void Update() override;

 private:
  void Follow();
  void OpenDark(float share) const;

  Ref<BaseDialogContent> dialog;
  Ref<Node> thing;
  Action endCallback;
  double time = 0;  // since the dark began to open
};

}  // namespace Zeph
