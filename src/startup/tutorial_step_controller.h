#pragma once

#include <optional>
#include <string>

#include "core/config/tutorial.h"
#include "core/engine.h"
#include "engine/base/routine.h"
#include "engine/scene/component.h"
#include "net/connect_container.h"
#include "quest/data_access.h"

namespace Zeph {

/// Leads a new player through the tutorial: stories, the opening movie, his name and his first partner. Each step
/// is saved when it is over, so whoever stops in one begins it again.
class TutorialStepController : public Component {
 public:
  using Step = GameConfig::Tutorial::Step;

  /// Made on the GameManager's node when it is first needed.
  static TutorialStepController& Instance();

  /// Goes on where the player has stopped.
  void Initialize();
  /// Begins with this step, whatever was saved.
  void Begin(Step step);
  /// Saves the present step as finished, with what the player has entered in it, and begins the next one. Then the
  /// caller hears what was answered. Waits while a dialog is open; further calls in that time do nothing.
  void NextStep(Params said = {}, AnswerAction then = {});
  /// The same at the choice of his first partner.
  void NextStep(Quest::MainMemberId chosen);
  /// The same for a dialog that names what it believes to follow: that is always the road's next step.
  void NextDialog(const std::string&, const std::string&, Step) { NextStep(); }
  /// Straight to the sheet for his name, and to the choice of his partner.
  void TutorialName();
  void TutorialQuest();
  /// From wherever he stands, but not while a dialog is open. The action goes on, once he is a player like any
  /// other.
  void TutorialEnd(Action callback, bool isSkip = false);
  Step GetStep() const { return nowStep; }
  /// For a page that stands for this step, however it was opened. Nothing begins.
  void SetTutorialNowStep(Step step) { nowStep = step; }

  /// What a page has done of a step that takes several times; each step begins with 0.
  int GetSubStep() const { return nowSubStep; }
  void NextSubStep() { ++nowSubStep; }

  /// Reads what the player has. Nothing goes on without that: a failure is told, and leads to the title.
  static void ReadPlayer(Action success);

 private:
  /// The step after a saved one. A step beside the tutorial's usual way leads back to it.
  static Step GetNextStep(Step saved);
  void Init();
  Routine Advance(Params said, AnswerAction then);
  Routine End(Action callback, bool isSkip);
  std::optional<Answer> Save(Params said) const;
  static void JumpMainStory(const std::string& nextScene);
  template <class Page>
  static void JumpScene(typename Page::Args args = {});
  static void JumpNovel(int stageId, const std::string& nextScene);

  Step nowStep = Step::SERVICE;
  int nowSubStep = 0;
  Routine advance;
};

}  // namespace Zeph
