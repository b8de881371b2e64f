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

  /// Lives as long as the game, beside the manager.
  static TutorialStepController& Instance();

  /// Goes on where the player has stopped.
  void Initialize();
  /// Begins with a step, wherever he stands.
  void Begin(Step step);
  /// The present step is over: saves it, with what the player has said in it, and takes the next. As long as a
  /// dialog is open this waits, and who asks again meanwhile asks for the same.
  void NextStep(Params said = {});
  /// Straight to the sheet for his name, and to the choice of his partner.
  void TutorialName();
  void TutorialQuest();
  Step GetStep() const { return nowStep; }

  /// Reads what the player has. Nothing goes on without that: a failure is told, and leads to the title.
  static void ReadPlayer(Action success);

 private:
  /// The step after a saved one. From beside the road it leads back onto it.
  static Step GetNextStep(Step saved);
  void Init();
  Routine Advance(Params said);
  bool Save(Params said) const;
  void TutorialEnd();
  static void JumpMainStory(const std::string& nextScene);
  template <class Page>
  static void JumpScene(typename Page::Args args = {});
  static void JumpNovel(int stageId, const std::string& nextScene);

  Step nowStep = Step::SERVICE;
  Routine advance;
};

}  // namespace Zeph
