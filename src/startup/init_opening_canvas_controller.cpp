#include "startup/init_opening_canvas_controller.h"

#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "game/game_manager.h"
#include "game/movie_viewer.h"
#include "startup/title_canvas_controller.h"
#include "ui/input/ui_click_extension.h"

namespace Zeph {
namespace {

const Kind<InitOpeningCanvasController> kind("InitOpeningCanvasController");

}  // namespace

void InitOpeningCanvasController::Wire(Wires& w) {
  w(skipButton, "skipButton")(objMainMovieViewer, "mainMovieViewer")(mainMovieViewer, "mainMovieViewer");
}

void InitOpeningCanvasController::OnFastStart() { GameManager::Instance()->isInitializeStart = false; }

void InitOpeningCanvasController::OnStart() {
  OnTap(*skipButton, *this, [this] { OnClickSkipButton(); });
  objMainMovieViewer->SetActive(true);
  mainMovieViewer->Init(MOVIE, [this] { OnClickSkipButton(); });
  mainMovieViewer->PrepMovie(false);
  mainMovieViewer->Play();
}

/// Its last picture stays until the screen is covered, and goes with the page.
void InitOpeningCanvasController::OnClickSkipButton() {
  mainMovieViewer->Hold();
  GoTo<TitleCanvasController>();
}

}  // namespace Zeph
