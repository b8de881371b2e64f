#include "game/movie_viewer.h"

#include <utility>

#include "core/message_config.h"
#include "core/screen.h"
#include "core/sound/app_audio_manager.h"
#include "core/sound/app_sound_cue_player.h"
#include "engine/app.h"
#include "engine/base/timers.h"
#include "engine/scene/animator.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/video/movie_player.h"
#include "game/app_mgrs.h"
#include "game/movie_manager.h"

namespace Zeph {
namespace {

const Kind<MovieViewer> kind("MovieViewer");

constexpr Vec3 hidden{0, 0, 0}, shown{1, 1, 1};
constexpr double skipBlock = 2;

}  // namespace

void MovieViewer::Wire(Wires& w) { w(moviePlayer, "moviePlayer").Optional(movieViewAnimator, "movieViewAnimator"); }

// ---------------------------------------------------------------- its file

void MovieViewer::Init(const std::string& fileName, Action callback, const std::string& dir) {
  preparing.Stop();
  playing.Stop();
  isMoviePrep = isEnable = isAwaited = false;
  filePath = MovieManager::UsmFilePath(dir + fileName);
  endCallback = std::move(callback);
  if (moviePlayer) moviePlayer->SetFile(filePath);
  node->SetScale(hidden);
}

void MovieViewer::Add(const std::vector<std::string>& fileNames) {
  if (fileNames.empty()) return;
  Init(fileNames.front(), {});
  for (size_t i = 1; moviePlayer && i < fileNames.size(); ++i) {
    moviePlayer->AddFile(MovieManager::UsmFilePath(fileNames[i]));
  }
}

void MovieViewer::PrepMovie(bool isLoop) {
  preparing.Stop();
  isMoviePrep = false;
  if (moviePlayer) {
    moviePlayer->Stop();  // one that is open wouldn't begin anew, nor loop otherwise than it does
    moviePlayer->isLoop = isLoop;
  }
  if (IsActive()) StartRoutine(preparing, Prepare());
}

Routine MovieViewer::Prepare() {
  isMoviePrep = false;
  if (!moviePlayer || filePath.empty()) co_return;
  const auto* audio = AppMgrs::Audio();
  if (audio && audio->sourceBgm) moviePlayer->SetVolume(audio->sourceBgm->VolumeBase());  // its sound is music
  moviePlayer->Prepare();
  co_await Until([this] { return moviePlayer->GetStatus() != MoviePlayer::Status::Preparing; });
  if (moviePlayer->IsOver()) co_return;
  moviePlayer->Pause(true);
  moviePlayer->Play();
  isMoviePrep = true;
}

// ---------------------------------------------------------------- playing

void MovieViewer::Play() {
  if (filePath.empty()) return End();
  isAwaited = true;
  playing.Stop();
  if (IsActive()) StartRoutine(playing, PlayToEnd());
}

/// On an inactive node there are no routines; who waits for the end of the movie still does.
void MovieViewer::OnEnable() {
  if (isAwaited && !playing) StartRoutine(playing, PlayToEnd());
}

Routine MovieViewer::PlayToEnd() {
  if (!isMoviePrep && !preparing) StartRoutine(preparing, Prepare());
  co_await Until([this] { return !preparing; });
  if (isMoviePrep) {
    isEnable = true;
    node->SetScale(shown);
    moviePlayer->Pause(false);
  }
  co_await NextFrame();
  co_await Until([this] { return (!isMoviePrep && !preparing) || !moviePlayer || moviePlayer->IsOver(); });
  End();
}

void MovieViewer::End() {
  isAwaited = false;
  Run(std::exchange(endCallback, {}));
}

void MovieViewer::Pause(bool flag) {
  if (moviePlayer) moviePlayer->Pause(flag);
  node->SetActive(!flag);
}

void MovieViewer::Hold() {
  playing.Stop();
  isAwaited = false;
  if (moviePlayer) moviePlayer->Pause(true);
}

Routine MovieViewer::Stop(Action callback) {
  preparing.Stop();
  playing.Stop();
  isAwaited = false;
  node->SetScale(hidden);
  co_await NextFrame();
  if (moviePlayer) moviePlayer->Stop();
  isMoviePrep = isEnable = false;
  Run(callback);
}

// ---------------------------------------------------------------- skipping

void MovieViewer::viewActionWillAppear() {
  if (movieViewAnimator) movieViewAnimator->Play(strStartTrigger);
  isMovieSkip = true;
  App::Get().timers.After(*this, skipBlock, [this] { isMovieSkip = false; });
}

void MovieViewer::OnMovieSkip() {
  if (isMovieSkip) return;
  isMovieSkip = true;
  const auto answer = [viewer = Ref(this)](bool isSkipped) {
    return [viewer, isSkipped] {
      Screen::Instance()->CloseNotice();
      if (!viewer) return;
      viewer->isMovieSkip = false;
      if (isSkipped) viewer->Skip();
    };
  };
  Tell({.way = Notice::Way::ANSWERS,
        .title = MessageConfig::CONFIRMATION_TITLE,
        .text = MessageConfig::ANIMATION_SKIP_CONFIRMATION,
        .answers = {{MessageConfig::BUTTON_OK, answer(true)}, {"戻る", answer(false)}}});
}

void MovieViewer::Skip() {
  if (!isAwaited) return;
  StartRoutine(Stop([this] { End(); }));
}

bool MovieViewer::OnEvent(std::string_view event) {
  if (event == "AnimEventPrepMovie") {
    PrepMovie(false);
  } else if (event == "AnimEventPlayMovie") {
    Play();
  } else if (event == "AnimEventCallBack") {
    End();
  } else {
    return event == "AnimEventPlayEnd";
  }
  return true;
}

}  // namespace Zeph
