#pragma once

#include "core/engine.h"
#include "engine/base/routine.h"
#include "engine/scene/component.h"
#include "engine/scene/node.h"

namespace engine {
class Group;
}

namespace Zeph::System {

/// The cover between pages: one alpha that moves to wherever it was last sent. Each fade starts from the present
/// alpha, takes its time and runs its completion, also when a later one has taken the alpha over.
class PageFade : public Component {
 public:
  /// What goes dark: everything, all but the tabs, or the page alone.
  enum class Reach { Screen, BelowTabs, Page };

  Ref<Node> objImg;
  Ref<Group> group;
  Ref<Node> mascotLoadingAnimation;

  void SetReach(Reach reach);
  /// Covers the screen as far as it reaches. Nothing can be touched until it is gone, lit or not.
  void SceneFade(Action cb);
  /// Uncovers it: the scene comes in.
  void SceneFadeIn(Action cb);
  /// Covers it at once, for the next SceneFadeIn to begin from.
  void SetFadeInTiming();
  /// Uncovers the screen at once, when something else covers it.
  void Open();
  float FadeAlpha() const;

  void Wire(Wires& w) override;

 protected:
  void Awake() override;

 private:
  Routine Move(int number, float target, Action cb);
  void Show(float alpha);

  int newest = 0;
};

}  // namespace Zeph::System
