#include "unplayed/net/tutorial_download.h"

#include "game/app_connect.h"
#include "game/movie_viewer.h"
#include "localserver/local_database.h"
#include "startup/tutorial_canvas_controller.h"
#include "startup/tutorial_step_controller.h"
#include "tests/startup/start_fixture.h"

using namespace Zeph;

namespace {

using Step = TutorialStepController::Step;

TEST_F(StartFixture, TheTutorialGoesOnOnceWhenItsMovieIsOver) {
  LocalDatabase::Place(app.package, "new", home.path / "data");
  Open("A");
  AppConnect::UserInit({}, {});
  auto& tutorial = TutorialStepController::Instance();
  tutorial.Begin(Step::OP);
  Await([this] { return Page("Tutorial") && Page("Tutorial")->IsStarted(); });
  const Node& page = *Page("Tutorial")->node;
  auto& job = Page("Tutorial")->node->Add<TutorialDownload>();
  job.Begin();
  Frames(2);
  EXPECT_TRUE(job.downLoadEndFlag) << "everything ships with the game";
  EXPECT_EQ(tutorial.GetStep(), Step::OP);
  const Action end = page.Get<TutorialCanvasController>()->mainMovieViewer->endCallback;
  job.downLoadEndFlag = false;  // as if something were still on its way
  end();
  EXPECT_TRUE(job.downLoadEndFlag);
  EXPECT_EQ(tutorial.GetStep(), Step::STORY2);
  job.DownloadEndCallback();
  EXPECT_EQ(tutorial.GetStep(), Step::STORY2) << "a file that comes late";
}

}  // namespace
