#pragma once

#include "startup/download_step_args.h"
#include "ui/system/base_content_page.h"

namespace engine {
class Animator;
}

namespace Zeph {

class ProgressController;

/// From the title into the game. Step by step all that every page needs is made ready; then the player goes on
/// where he has stopped: in a story, in the tutorial, or at home. After a story that a step has opened, the player
/// comes back here, to the next step.
class DownloadCanvasController : public BaseContentPage {
 public:
  static constexpr const char* PAGE = "Download";
  using Args = DownloadStepArgs;

  using Step = GameConfig::Download::Step;

  Ref<ProgressController> progressController;
  Ref<Animator> slider;
  Step nowStep = Step::NONE;

  void Wire(Wires& w) override;

 protected:
  void OnStart() override;
  void OnClickBackKey() override;
  void DestroyPage() override;

 private:
  Routine AskForVoices();
  void StartDownloadPrep();
  Routine StartDownload();

  /// NONE where the way ends.
  static Step GetNextStep(Step step, bool isTutorial);
  Routine Init(Step step);
  Routine LoadUserData();
  Routine LoadCommonData();
  Routine LoadResumeData();
  void ShowNovelDialog();

  void Arrive();
  Routine EndProcessing();

  bool isUserDataLoaded = false;
  bool isAnswered = false;
  /// Takes the player on, as soon as a step knows where.
  Action leadOn;
};

}  // namespace Zeph
