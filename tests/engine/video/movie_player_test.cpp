/*
 * Plays short films through a player in a small scene and reads the colour in the middle of the
 * screen to learn which picture is showing. A test sets a file, may prepare it, plays it and lets
 * the app's time run in steps. One letter for each step makes a string that is compared with the
 * film's known order of colours. Status, log, sound and the list of damaged files are checked
 * beside it. Damaged films are made by copying a good one and spoiling the copy.
 */
#include "engine/video/movie_player.h"

#include <chrono>
#include <cmath>
#include <filesystem>
#include <fstream>
#include <thread>

#include "engine/sound/sound.h"
#include "engine/store/damaged_files.h"
#include "engine/store/package.h"
#include "tests/engine/render/drawn_app.h"
#include "tests/support/source_folder.h"
#include "tests/support/temporary_folder.h"

using namespace engine;
using Status = MoviePlayer::Status;

namespace {

/// Red, green, blue and white for a quarter of a second each, with a tone.
const std::filesystem::path here = SourceFolder() / "tests/engine/video";
const std::string colours = here / "colours.webm";

class MoviePlayerTest : public DrawnApp {
 protected:
  /// What the screen shows in the middle of the movie: a letter for a colour, "-" for none.
  char Seen() {
    Draw();
    const std::string pixel = At(50, 50);
    // The pixel is text with two hex digits for a colour part, and a part counts as lit from 128
    // up.
    const auto isOn = [&](size_t part) { return std::stoi(pixel.substr(part * 2, 2), nullptr, 16) > 127; };
    // Red adds 1, green 2 and blue 4 to the place in the string: blue alone is 4, "b", and white
    // is 7, "w". Black and an empty screen both give "-".
    return "-rgybmcw"[isOn(0) + 2 * isOn(1) + 4 * isOn(2)];
  }
  /// The colours that frames of a tenth of a second show.
  std::string Watch(int frames) {
    std::string seen;
    for (int i = 0; i < frames; ++i) {
      // Time moves before the look, so a letter shows the state after its step.
      app.Frame(0.1);
      seen += Seen();
    }
    return seen;
  }

  MoviePlayer& player = Rectangle(root, 0, 0, 100, 100).Add<MoviePlayer>();
};

TEST_F(MoviePlayerTest, ShowsEachPictureInItsTimeAndTheLastOneAfterItsEnd) {
  player.SetFile(colours);
  EXPECT_EQ(player.GetStatus(), Status::Stopped);
  player.Prepare();
  EXPECT_EQ(player.GetStatus(), Status::Ready);
  EXPECT_EQ(Watch(3), "rrr");
  player.Play();
  // The film is prepared, so the first step already moves it: the letters stand for 0.1 to 0.9
  // seconds and red gets two. Played without preparing, as in the tests below, it shows its start
  // first and red gets three.
  EXPECT_EQ(Watch(9), "rrgggbbww");
  EXPECT_EQ(player.GetStatus(), Status::Playing);
  EXPECT_EQ(Watch(3), "www");
  EXPECT_EQ(player.GetStatus(), Status::Ended);
  player.Play();
  EXPECT_EQ(Watch(3), "rrr");
}

TEST_F(MoviePlayerTest, EndsInTimeWhenNobodyLooksAndCanBeLookedAtLate) {
  player.SetFile(colours);
  player.Play();
  // No picture is asked for until 0.8 seconds have passed, which lies in the white quarter. The
  // next 0.3 carry it past its end at one second.
  Run(0.8);
  EXPECT_EQ(Seen(), 'w');
  EXPECT_EQ(player.GetStatus(), Status::Playing);
  Run(0.3);
  EXPECT_EQ(player.GetStatus(), Status::Ended);
}

TEST_F(MoviePlayerTest, RepeatsAndGoesOnWithTheNextFile) {
  player.SetFile(colours);
  player.isLoop = true;
  player.Play();
  EXPECT_EQ(Watch(14), "rrrgggbbwwwrrg");
  Run(60.5);  // it goes round without being looked at
  EXPECT_NE(Seen(), '-');
  EXPECT_EQ(player.GetStatus(), Status::Playing);

  // SetFile starts a new list and AddFile puts a second film behind it. As both are the same film,
  // the letters equal those of the loop, but after two seconds it ends.
  player.SetFile(colours);
  player.AddFile(colours);
  player.isLoop = false;
  player.Play();
  EXPECT_EQ(Watch(14), "rrrgggbbwwwrrg");
  Run(1);
  EXPECT_EQ(player.GetStatus(), Status::Ended);
}

TEST_F(MoviePlayerTest, WaitsWhilePausedOrInactiveAndIsGoneWhenStopped) {
  player.SetFile(colours);
  player.Play();
  EXPECT_EQ(Watch(4), "rrrg");
  player.Pause(true);
  EXPECT_EQ(Watch(5), "ggggg");
  player.Pause(false);
  // An inactive node shows nothing, and the film stands still meanwhile. It stopped at 0.3
  // seconds, so the next steps are 0.4, 0.5 and 0.6: "ggb".
  player.node->SetActive(false);
  EXPECT_EQ(Watch(5), "-----");
  player.node->SetActive(true);
  EXPECT_EQ(Watch(3), "ggb");
  player.Stop();
  EXPECT_EQ(Watch(1), "-");
  EXPECT_EQ(player.GetStatus(), Status::Stopped);
}

TEST_F(MoviePlayerTest, WhatCantBePlayedIsBrokenAndLoggedOnce) {
  TemporaryFolder folder;
  std::ofstream(folder.path / "noise.usm") << std::string(5000, 'x');
  // A missing file, a file of noise and an empty name, one after another on the same player: a
  // broken film must not keep the next one from being tried. IsOver is true for them too, so
  // whoever waits for the end gets on.
  for (const std::string& file :
       {std::string("nowhere.usm"), (folder.path / "noise.usm").string(), std::string()}) {
    player.SetFile(file);
    player.Play();
    EXPECT_EQ(Watch(3), "---");
    EXPECT_EQ(player.GetStatus(), Status::Broken);
    EXPECT_TRUE(player.IsOver());
    EXPECT_EQ(TakeLog().size(), 1u) << file;
  }
}

TEST_F(MoviePlayerTest, ADamagedMovieShowsWhatItHasAndEndsInTime) {
  TemporaryFolder folder;
  const std::string cut = folder.path / "cut.usm";
  std::filesystem::copy(colours, cut);
  // The last third is missing, so the film runs out of pictures early. Its last one stays until
  // the time is over.
  std::filesystem::resize_file(cut, std::filesystem::file_size(cut) * 2 / 3);
  player.SetFile(cut);
  player.Play();
  EXPECT_EQ(Watch(2), "rr");
  Run(1);
  EXPECT_NE(Seen(), '-');
  EXPECT_EQ(player.GetStatus(), Status::Ended);
}

TEST_F(MoviePlayerTest, ADamagedMovieThatClaimsDaysEndsAfterItsLastPicture) {
  TemporaryFolder folder;
  const std::string claims = folder.path / "claims.usm";
  std::string film = Package(here).Read("colours.webm").value();
  // The three bytes found are the head of the field, and its value, a big-endian double, follows.
  // Flipping the lowest bit of the first byte adds 16 to the exponent, which makes the length
  // 65536 times as long: one second becomes about 18 hours.
  film.at(film.find("\x44\x89\x88") + 3) ^= 1;  // its length, in milliseconds
  std::ofstream(claims, std::ios::binary) << film;
  for (const bool isLoop : {false, true}) {
    player.SetFile(claims);
    player.isLoop = isLoop;
    player.Play();
    EXPECT_EQ(Watch(10), "rrrgggbbww");
    // Four more seconds: a loop must have come round to red, while a single run stays on its last
    // picture.
    EXPECT_EQ(Watch(40).find('r') != std::string::npos, isLoop);
    EXPECT_EQ(player.GetStatus(), isLoop ? Status::Playing : Status::Ended);
  }
  EXPECT_TRUE(TakeDamaged().contains(claims));
}

TEST_F(MoviePlayerTest, WhatItLeavesClearShowsWhatLiesBelow) {
  player.SetFile(here / "half-green.webm");
  // The player is in the root already, so the red sheet has to be moved to the front of the
  // children to be drawn beneath it.
  Flat(root, 0, 0, 100, 100, red).node->SetSiblingIndex(0);
  player.Play();
  app.Frame(0.1);
  Draw();
  const std::string pixel = At(50, 50);
  EXPECT_NEAR(std::stoi(pixel.substr(0, 2), nullptr, 16), 127, 3) << pixel;
  EXPECT_NEAR(std::stoi(pixel.substr(2, 2), nullptr, 16), 128, 3) << pixel;
}

TEST_F(MoviePlayerTest, ItsSoundPlaysWithIt) {
  float loudest = 0;
  app.sound.listener = [&](const float* stereo, size_t frames) {
    // Starting from zero for each block keeps the peak of the latest block alone, so silence shows
    // as soon as it comes. Left and right alternate, hence two values a frame.
    loudest = 0;
    for (size_t i = 0; i < frames * 2; ++i) loudest = std::max(loudest, std::fabs(stereo[i]));
  };
  player.SetFile(colours);
  player.Prepare();
  Run(0.2);
  EXPECT_EQ(loudest, 0);
  player.Play();
  Run(0.4);
  EXPECT_GT(loudest, 0.05f);
  player.Pause(true);
  Run(0.2);
  EXPECT_EQ(loudest, 0);
  player.Pause(false);
  Run(0.2);
  EXPECT_GT(loudest, 0.05f);
  // With 0.4 and 0.2 seconds played before, this passes the film's end at one second.
  Run(0.6);
  EXPECT_EQ(loudest, 0);
  EXPECT_EQ(player.GetStatus(), Status::Ended);
}

TEST_F(MoviePlayerTest, NoPlayerWaitsForTheDecoder) {
  // Frames no longer wait for the decoder's thread, so opening takes real time. The loop sleeps to
  // give it that time, for 1000 rounds at most, while the app's own clock hardly moves.
  app.waitsForWorkers = false;
  app.draw = [this] { screen.Draw(); };
  player.SetFile(colours);
  player.Play();
  for (int i = 0; i < 1000 && player.GetStatus() == Status::Preparing; ++i) {
    app.Frame(0.001);
    std::this_thread::sleep_for(std::chrono::milliseconds(10));
  }
  Run(1.2);
  EXPECT_EQ(player.GetStatus(), Status::Ended);
  player.Play();
  player.Stop();  // while its thread opens the file
}

}  // namespace
