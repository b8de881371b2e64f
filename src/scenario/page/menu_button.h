#pragma once

#include "core/engine.h"
#include "engine/base/routine.h"
#include "engine/scene/component.h"
#include "engine/scene/tween.h"
#include "scenario/reading.h"

namespace engine {
class Button;
class Group;
class Toggle;
}  // namespace engine

namespace Zeph::Novel {

class HistoryViewController;

/// The menu of a story, which folds out to the left: both skips, the picture alone, auto play. Its node also holds
/// the other controls of the page.
class MenuButton : public Component, public Performer {
 public:
  Ref<Group> menu, tools;
  Ref<Toggle> showButton;
  Ref<Button> skipButton, fullscreenButton, autoPlayButton, specialSkipButton;
  Ref<HistoryViewController> historyView;

  void Wire(Wires& w) override;
  void Initialize(NovelApp& novelApp) override;
  void Perform(const Delivery& tag) override;

 protected:
  void Update() override;

 private:
  void OfferSpecialSkip();
  /// Whether the reader's story has a question further on.
  bool HasQuestionAhead(int mainMemberId) const;
  void AskSpecialSkip();
  void BeginSkip(bool isSpecial);
  Routine Skip();

  void OnScreenState(ScreenState state);
  bool RunsAlone() const;
  void FollowAutoPlay();
  void EnableFlash(bool isActive);
  void Come(float seconds);
  void ShowButton(bool isShown);
  void OnBackKey();
  ScreenState State() const;

  Ref<NovelApp> app;
  Ref<Group> all;
  Vec2 foldedOut;          // where the buttons stand when the menu is folded out
  bool runsAlone = false;  // the story goes on by itself
  Tween fade, fold;
};

}  // namespace Zeph::Novel
