#include "engine/video/movie_player.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/app.h"
#include "engine/base/log.h"
#include "engine/pictures/texture.h"
#include "engine/render/brush.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/sound/sound.h"
#include "engine/video/reel.h"

namespace engine {
namespace {

const ElementKind movieElement("movie", [](ElementBuild& build) { build.node.Add<MoviePlayer>(); });

/// A picture may be this far from its sound before it jumps.
constexpr double loosest = 0.1;

}  // namespace

MoviePlayer::MoviePlayer() = default;
MoviePlayer::~MoviePlayer() { sound.Stop(); }

// ---------------------------------------------------------------- what it is told

void MoviePlayer::SetFile(std::string file) {
  Stop();
  files = {std::move(file)};
}

void MoviePlayer::Prepare() {
  if (reel) return;
  reel = std::make_unique<Reel>(files, isLoop);
  if (App::Get().waitsForWorkers) reel->WaitUntilOpen();
}

void MoviePlayer::Play() {
  if (GetStatus() == Status::Ended) Stop();
  Prepare();
  isStarted = true;
  RefreshSound();
}

void MoviePlayer::Pause(bool paused) {
  isPaused = paused;
  RefreshSound();
}

void MoviePlayer::Stop() {
  sound.Stop();
  reel.reset();
  texture.reset();
  time = shownUntil = 0;
  shownFrom = -1;
  isStarted = isPaused = isOpened = false;
  MarkChanged();
}

void MoviePlayer::SetVolume(float next) {
  volume = next;
  sound.SetVolume(next);
}

MoviePlayer::Status MoviePlayer::GetStatus() const {
  if (!reel) return Status::Stopped;
  switch (reel->GetState()) {
    case Reel::State::Opening:
      return Status::Preparing;
    case Reel::State::Broken:
      return Status::Broken;
    default:
      return !isStarted ? Status::Ready : time >= reel->Seconds() ? Status::Ended : Status::Playing;
  }
}

// ---------------------------------------------------------------- time

void MoviePlayer::Awake() {
  App::Get().paused.Subscribe(*this, [this](bool isAside) {
    isAppPaused = isAside;
    RefreshSound();
  });
}

void MoviePlayer::OnEnable() {
  Graphic::OnEnable();
  RefreshSound();
}

void MoviePlayer::OnDisable() {
  Graphic::OnDisable();
  sound.Pause(true);
}

void MoviePlayer::RefreshSound() { sound.Pause(!isStarted || isPaused || isAppPaused || !IsActive()); }

void MoviePlayer::Update() {
  const Status status = GetStatus();
  if (!isOpened && status != Status::Stopped && status != Status::Preparing) Open();
  if (status == Status::Playing && !isPaused) Advance(App::Get().RealDelta());
}

void MoviePlayer::Open() {
  isOpened = true;
  const std::string complaints = reel->Complaints();
  if (!complaints.empty()) LogError("A movie can't be played. " + complaints);
  if (auto heard = reel->TakeSound()) sound = App::Get().sound.Play(std::move(heard), volume, true);
  RefreshSound();
}

/// The ear notices a gap sooner than the eye: the pictures follow the sound.
void MoviePlayer::Advance(double seconds) {
  const PlayStatus heard = sound.Status();
  if (heard == PlayStatus::Preparing) return;
  time += seconds;
  if (heard == PlayStatus::Playing) {
    const double late = sound.Seconds() - time;
    time += std::fabs(late) > loosest ? late : late / 10;
  }
  time = std::min(time, reel->Seconds());
  if (time >= shownUntil) MarkChanged();
}

// ---------------------------------------------------------------- pictures

void MoviePlayer::Draw(Brush& brush) {
  const MoviePicture* picture = reel ? reel->At(time, App::Get().waitsForWorkers) : nullptr;
  if (picture && picture->time != shownFrom) Show(*picture);
  if (texture) brush.Picture(*texture, node->GetRect(), {0, 0, 1, 1});
}

void MoviePlayer::Show(const MoviePicture& picture) {
  shownFrom = picture.time;
  shownUntil = picture.end;
  // Another size needs another texture, and so does a driver that has lost what it held.
  const bool fits = texture && texture->Width() == picture.width && texture->Height() == picture.height;
  if (fits && texture->IsReadable()) {
    texture->Update(0, 0, picture.width, picture.height, picture.pixels.data());
  } else {
    texture = Texture::FromPixels(picture.width, picture.height, Texture::Format::Color, picture.pixels);
  }
}

}  // namespace engine
