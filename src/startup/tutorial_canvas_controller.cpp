/*
 * Shows the part of the tutorial at which the step controller stands. The page keeps no step of
 * its own: it asks for the step when it starts, and the end of the movie or of the name sheet
 * calls NextStep, which saves the step and opens what follows.
 */
#include "startup/tutorial_canvas_controller.h"

#include "core/util_system.h"
#include "engine/app.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/store/json.h"
#include "game/movie_viewer.h"
#include "game/sound_manager.h"
#include "menu/player_name_input.h"
#include "startup/tutorial_step_controller.h"
#include "ui/dialogs/common_dialog.h"
#include "ui/dialogs/dialog_manager.h"

namespace Zeph {
namespace {

const Kind<TutorialCanvasController> kind("TutorialCanvasController");

using Step = TutorialStepController::Step;

}  // namespace

void TutorialCanvasController::Wire(Wires& w) {
  w(mainMovieViewer, "mainMovieViewer")(serviceModal, "serviceModal");
}

void TutorialCanvasController::OnStart() {
  TutorialStepController& tutorial = TutorialStepController::Instance();
  switch (tutorial.GetStep()) {
    case Step::SERVICE:
      return serviceModal->SetActive(true);
    case Step::OP:
      return StepOp();
    case Step::NAME_INPUT:
      return StepNameInput();
    default:
      return tutorial.NextStep();
  }
}

/// Its last picture stays until the screen is covered, and goes with the page.
void TutorialCanvasController::StepOp() {
  SoundManager::Instance().StopBgm();
  // DestroyPage sets this back to true, however the page is left.
  UtilSystem::SetSleepTime(false);
  // The action for the movie's end is handed over before Play, so that even a very short movie
  // can't end unheard.
  mainMovieViewer->Init(MOVIE, [] { TutorialStepController::Instance().NextStep(); });
  mainMovieViewer->PrepMovie(false);
  mainMovieViewer->Play();
}

void TutorialCanvasController::StepNameInput() {
  const Ref made(App::Get().templates.Instantiate("PlayerInfo/PlayerInputTutorial", node));
  objNameInput = made->Get<Profile::PlayerNameInput>();
  objNameInput->Setup([panel = objNameInput] {
    Params said;
    // The name travels with the request that saves this step, so it is read before the dismissal.
    said["user_name"] = panel->GetComment();
    // NextStep goes on only when no dialog is shown any more.
    DialogManager::Instance()->Dismiss();
    TutorialStepController::Instance().NextStep(std::move(said));
  });
}

void TutorialCanvasController::OnClickBackKey() {
  // While the name is being entered, the back key does nothing here.
  if (TutorialStepController::Instance().GetStep() != Step::NAME_INPUT) CommonDialog::AppEndOnClickBackKey();
}

void TutorialCanvasController::DestroyPage() { UtilSystem::SetSleepTime(true); }

}  // namespace Zeph
