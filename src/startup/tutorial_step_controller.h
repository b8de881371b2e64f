#pragma once

#include <string>

#include "core/config/tutorial.h"
#include "core/engine.h"
#include "engine/base/routine.h"
#include "engine/scene/component.h"
#include "net/params.h"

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
  /// Saves the present step as finished, with what the player has entered in it, and begins the next one. Waits
  /// while a dialog is open; further calls in that time do nothing.
  void NextStep(Params said = {});
  /// The same for a dialog that names what it believes to follow: that is always the road's next step.
  void NextDialog(const std::string&, const std::string&, Step) { NextStep(); }
  /// Straight to the sheet for his name, and to the choice of his partner.
  void TutorialName();
  void TutorialQuest();
  /// From wherever he stands. The action goes on, once he is a player like any other.
  void TutorialEnd(const Action& callback, bool isSkip = false);
  Step GetStep() const { return nowStep; }

  /// What a page has done of a step that takes several times; each step begins with 0.
  int GetSubStep() const { return nowSubStep; }
  void NextSubStep() { ++nowSubStep; }

  /// Reads what the player has. Nothing goes on without that: a failure is told, and leads to the title.
  static void ReadPlayer(Action success);

 private:
  /// The step after a saved one. A step beside the tutorial's usual way leads back to it.
  static Step GetNextStep(Step saved);
  void Init();
  Routine Advance(Params said);
  bool Save(Params said) const;
  static void JumpMainStory(const std::string& nextScene);
  template <class Page>
  static void JumpScene(typename Page::Args args = {});
  static void JumpNovel(int stageId, const std::string& nextScene);

  Step nowStep = Step::SERVICE;
  int nowSubStep = 0;
  Routine advance;
};

}  // namespace Zeph
