#pragma once

#include "core/engine.h"
#include "engine/base/routine.h"
#include "engine/scene/component.h"
#include "engine/scene/input.h"
#include "engine/scene/tween.h"
#include "scenario/reading.h"

namespace engine {
class Animator;
class Button;
class Group;
}  // namespace engine

namespace Zeph::Novel {

class MessageNovelModeFrame;

/// Turns the pages of a story: when the reader taps anywhere, or by itself in auto play. Its node holds the message
/// windows, which it hides while the reader looks at the picture alone.
class PageTurner : public Component, public Performer, public ClickListener {
 public:
  Ref<Group> words;
  Ref<Animator> cursor, novelModeCursor;
  Ref<MessageNovelModeFrame> messageNovelModeFrame;
  Ref<Button> historyButton;

  /// The reader wants to see what was said before, and there is something.
  Signal<> historyWanted;

  void Wire(Wires& w) override;
  void Initialize(NovelApp& novelApp) override;
  void Perform(const Delivery& tag) override;
  void OnPointerClick(const PointerEvent& event) override;

 protected:
  void Awake() override;

 private:
  void OnScreenState();
  void SetActiveForMessageFrame(bool isActive);
  ScreenState State() const;
  void BeNeutral();
  void HurryText();
  bool Turn();
  Routine Rest(Delivery page, bool hasBookmark);
  float GetAutoPlayTime() const;
  void ShowCursor();
  Routine OpenHistory();

  Ref<NovelApp> app;
  bool isAtPage = false;  // the page's text is complete, and the story waits for a tap
  Routine turning;
  Tween fade;
};

}  // namespace Zeph::Novel
