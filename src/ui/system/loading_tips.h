#pragma once

#include "core/engine.h"
#include "engine/scene/component.h"
#include "engine/scene/node.h"

namespace engine {
class Button;
class Graphic;
class Group;
class Label;
}  // namespace engine

namespace Zeph::System {

/// A screen to look at while the next page loads: a picture and a hint, for at least two and a half seconds.
class LoadingTips : public Component {
 public:
  static constexpr double FADE_TIME = 0.5;
  static constexpr double LEAST_TIME = 2.5;

  Ref<Group> canvasGroup;
  Ref<Graphic> objBgRenderer;
  Ref<Button> imageTips;
  Ref<Label> text;
  Ref<Node> mascotLoadingAnimation;

  bool IsDisplaying() const { return isDisplaying; }
  /// Covers the screen.
  void SceneFade(Action cb);
  /// Uncovers it.
  void SceneFadeIn(Action cb);
  void ChangeText();

  void Wire(Wires& w) override;

 protected:
  void Awake() override;

 private:
  Routine Show(Action cb);
  Routine TransSceneFadeIn(Action cb);
  void SetAlpha(float alpha);

  bool isDisplaying = false;
  bool shouldWaitForDisplayMascot = false;
};

}  // namespace Zeph::System
