#include "game/movie_viewer.h"

#include <chrono>
#include <filesystem>
#include <thread>

#include "engine/scene/node.h"
#include "engine/video/movie_player.h"
#include "game/movie_manager.h"
#include "tests/support/running_game.h"
#include "tests/support/source_folder.h"
#include "tests/support/temporary_folder.h"
#include "ui/dialogs/simple_dialog.h"

using namespace engine;
using namespace Zeph;

namespace {

struct Home {
  TemporaryFolder home;
};

/// Four colours in a second, in the folder of the movies as "a.usm".
class MovieViewerTest : private Home, public GameAtPage {
 protected:
  MovieViewerTest() : GameAtPage(ShippedPackage(), home.path) {
    const std::filesystem::path movie = MovieManager::UsmFilePath("novel/a.usm");
    std::filesystem::create_directories(movie.parent_path());
    std::filesystem::copy(SourceFolder() / "tests/engine/video/colours.webm", movie);
    view.moviePlayer = &view.node->Add<MoviePlayer>();
  }
  bool IsShown() const { return view.node->Scale() == Vec3{1, 1, 1}; }

  MovieViewer& view = app.scenes.Active().Root().AddChild("view").Add<MovieViewer>();
  int endCount = 0;
  const Action countEnd = [this] { ++endCount; };
};

TEST_F(MovieViewerTest, PlaysWhenPreparedAndEndsOnce) {
  view.Init("a.usm", countEnd, "novel/");
  EXPECT_EQ(view.filePath, MovieManager::MovieRootFullPath() + "novel/a.usm");
  view.PrepMovie(false);
  EXPECT_FALSE(IsShown());
  view.Play();
  Run(0.5);
  EXPECT_TRUE(IsShown() && view.isEnable);
  EXPECT_EQ(endCount, 0);
  Run(3);
  EXPECT_EQ(endCount, 1);
  EXPECT_TRUE(IsShown());
}

TEST_F(MovieViewerTest, PlaysAnewInALoopWhenItIsPreparedAgain) {
  view.Init("novel/a.usm", countEnd);
  view.PrepMovie(false);
  view.Play();
  Run(3);
  EXPECT_EQ(endCount, 1);
  view.endCallback = countEnd;
  view.PrepMovie(true);
  Run(0.5);
  EXPECT_EQ(view.moviePlayer->Time(), 0) << "held on its first picture";
  view.Play();
  Run(3);
  EXPECT_EQ(view.moviePlayer->GetStatus(), MoviePlayer::Status::Playing);
  EXPECT_EQ(endCount, 1);
}

TEST_F(MovieViewerTest, WhatCantBePlayedCountsAsEnded) {
  view.endCallback = countEnd;
  view.Play();
  EXPECT_EQ(std::exchange(endCount, 0), 1) << "without a file there is nothing to wait for";
  for (const bool isPrepared : {true, false}) {
    view.Init("lost.usm", countEnd);
    if (isPrepared) view.PrepMovie(false);
    Run(1);
    EXPECT_EQ(std::exchange(endCount, 0), 0);
    view.Play();
    Run(1);
    EXPECT_EQ(std::exchange(endCount, 0), 1);
    EXPECT_EQ(TakeLog().size(), 1u);
  }
}

TEST_F(MovieViewerTest, EndsOnceAfterItsViewWasAwayForAWhile) {
  view.Init("novel/a.usm", countEnd);
  view.node->SetActive(false);
  view.PrepMovie(false);
  view.Play();
  Run(2);
  view.node->SetActive(true);
  Run(0.5);
  view.Pause(true);
  Run(2);
  EXPECT_EQ(endCount, 0);
  view.Pause(false);
  Run(2);
  EXPECT_EQ(endCount, 1);
}

TEST_F(MovieViewerTest, StaysClosedWhenItIsStoppedWhileItOpens) {
  app.waitsForWorkers = false;  // it opens beside the game
  view.Init("novel/a.usm", countEnd);
  view.Play();
  Frames(1);
  view.StartRoutine(view.Stop({}));
  for (int i = 0; i < 30; ++i) {
    Frames(1);
    std::this_thread::sleep_for(std::chrono::milliseconds(5));
  }
  EXPECT_EQ(view.moviePlayer->GetStatus(), MoviePlayer::Status::Stopped);
  EXPECT_EQ(endCount, 0);
}

TEST_F(MovieViewerTest, CanBeSkippedAfterTwoSeconds) {
  const auto ask = [&] {
    view.OnMovieSkip();
    Run(0.5);
    return dynamic_cast<SimpleDialog*>(DialogManager::Instance()->Current());
  };
  view.Init("novel/a.usm", countEnd);
  view.PrepMovie(true);
  view.Play();
  view.viewActionWillAppear();
  Run(1.9);
  EXPECT_FALSE(ask());
  SimpleDialog* dialog = ask();
  ASSERT_TRUE(dialog);
  dialog->OnClickBackKey();
  Run(1);
  EXPECT_EQ(endCount, 0);
  dialog = ask();
  ASSERT_TRUE(dialog);
  dialog->OnClick(1);  // "OK" stands on the right
  Run(1);
  EXPECT_EQ(endCount, 1);
  EXPECT_FALSE(IsShown());
}

}  // namespace
