/*
 * Runs the opening movie and a background download side by side. Both callbacks end in CheckNext,
 * where only the end of the movie lets the tutorial go on.
 */
#include "unplayed/net/tutorial_download.h"

#include <utility>

#include "core/config/download.h"
#include "engine/scene/node.h"
#include "game/movie_viewer.h"
#include "startup/fetch_missing.h"
#include "startup/tutorial_canvas_controller.h"
#include "startup/tutorial_step_controller.h"

namespace Zeph {

using namespace GameConfig::DownloadData;

void TutorialDownload::Begin() {
  node->Get<TutorialCanvasController>()->mainMovieViewer->endCallback = [this] { AnimationEndCallback(); };
  StartRoutine(Fetch());
}

Routine TutorialDownload::Fetch() {
  auto missing =
      ResourceDataPack::CreateDownLoadList({}, GetBitNum({Point::TUTORIAL}), Access::LoaderType::BACK_GROUND);
  co_await FetchFiles(std::move(missing));
  DownloadEndCallback();
}

void TutorialDownload::AnimationEndCallback() {
  moveEndFlag = true;
  CheckNext();
}

void TutorialDownload::DownloadEndCallback() {
  downLoadEndFlag = true;
  CheckNext();
}

/// The tutorial goes on once the movie is over, whatever is still coming then.
void TutorialDownload::CheckNext() {
  // The exchange is reached only once the movie is over, so a download that ends earlier doesn't
  // use up the single pass. A download that ends later stops here and can't destroy the viewer or
  // call NextStep a second time.
  if (!moveEndFlag || std::exchange(isOver, true)) return;
  downLoadEndFlag = true;
  node->Get<TutorialCanvasController>()->mainMovieViewer->node->Destroy();
  TutorialStepController::Instance().NextStep();
}

}  // namespace Zeph
