#include "engine/video/reel.h"

#include <chrono>
#include <cmath>
#include <limits>
#include <stdexcept>
#include <utility>

#include "engine/base/log.h"
#include "engine/store/damaged_files.h"
#include "engine/video/reel_sound.h"

namespace engine {
namespace {

constexpr int picturesAhead = 3;
/// A decoder that takes longer is given up.
constexpr std::chrono::minutes patience(2);

}  // namespace

Reel::Reel(std::vector<std::string> names, bool repeats) : files(std::move(names)), isLoop(repeats) {
  for (int i = 0; i <= picturesAhead; ++i) blanks.push_back(std::make_unique<MoviePicture>());
  reader = std::thread([this] { Run(); });
}

Reel::~Reel() {
  {
    const std::lock_guard lock(guard);
    isEnding = true;
  }
  changed.notify_all();
  reader.join();
}

// ---------------------------------------------------------------- whoever looks

Reel::State Reel::GetState() const {
  const std::lock_guard lock(guard);
  return state;
}

void Reel::WaitUntilOpen() const {
  std::unique_lock lock(guard);
  changed.wait_for(lock, patience, [this] { return state != State::Opening; });
}

std::string Reel::Complaints() const {
  const std::lock_guard lock(guard);
  return complaints;
}

double Reel::Seconds() const {
  const std::lock_guard lock(guard);
  return isLoop ? std::numeric_limits<double>::infinity() : seconds;
}

std::unique_ptr<SoundSource> Reel::TakeSound() {
  const std::lock_guard lock(guard);
  return std::move(sound);
}

const MoviePicture* Reel::At(double time, bool canWait) {
  std::unique_lock lock(guard);
  wanted = time;
  const auto isThere = [this, time] { return Advance(time); };
  if (!isThere() && canWait) changed.wait_for(lock, patience, isThere);
  return shown.get();
}

bool Reel::Advance(double time) {
  while (!ahead.empty() && (!shown || ahead.front()->time <= time)) {
    if (shown) blanks.push_back(std::move(shown));
    shown = std::move(ahead.front());
    ahead.pop_front();
  }
  changed.notify_all();
  return isAtEnd || !ahead.empty() || (shown && shown->end > time);
}

// ---------------------------------------------------------------- the reader's thread

void Reel::Run() {
  std::vector<File> opened = Open();
  double start = 0;
  for (bool isAny = true; isAny && !opened.empty();) {
    isAny = false;
    const double roundStart = start;
    for (File& file : opened) {
      isAny |= Read(file, start);
      Measure(file);
      start += file.seconds;
    }
    const std::lock_guard lock(guard);
    if (!isLoop || isEnding) break;
    const double round = start - roundStart;
    start += std::max(0.0, std::floor((wanted - start) / round)) * round;  // nobody saw these
  }
  const std::lock_guard lock(guard);
  isAtEnd = true;
  if (state == State::Opening) state = State::Broken;
  changed.notify_all();
}

std::vector<Reel::File> Reel::Open() {
  std::vector<File> opened;
  auto heard = std::make_unique<ReelSound>(isLoop);
  bool isHeard = false;
  double sum = 0;
  for (const std::string& name : files) {
    try {
      const MovieDecoder& decoder = MovieDecoder::Load();
      auto pictures = decoder.openPictures(name);
      auto ownSound = decoder.openSound(name);
      const double length = pictures->Seconds();
      isHeard |= ownSound != nullptr;
      heard->Add(std::move(ownSound), length);
      opened.push_back({name, std::move(pictures), length});
      sum += length;
    } catch (const std::exception& error) {
      Complain(name + ": " + error.what());
      TellDamaged(name);
    }
  }
  const std::lock_guard lock(guard);
  seconds = sum;
  if (isHeard) sound = std::move(heard);
  return opened;
}

bool Reel::Read(File& file, double start) {
  bool isAny = false;
  double from = 0;
  while (Picture picture = TakeBlank(from)) {
    bool isRead = false;  // what a damaged file throws ends this round of it
    const bool isWhole = Attempt("A movie", [&] { isRead = file.pictures->Read(from - start, *picture); });
    if (!isWhole || file.pictures->IsDamaged()) TellDamaged(file.name);
    picture->time += start;
    picture->end += start;
    Deliver(std::move(picture), isRead);
    if (!isRead) break;
    isAny = true;
  }
  if (isLoop) Attempt("A movie", [&] { file.pictures->Rewind(); });
  return isAny;
}

void Reel::Measure(File& file) {
  const double length = file.pictures->Seconds();
  const std::lock_guard lock(guard);
  seconds += length - file.seconds;
  file.seconds = length;
}

Reel::Picture Reel::TakeBlank(double& from) {
  std::unique_lock lock(guard);
  changed.wait(lock, [this] { return isEnding || !blanks.empty(); });
  if (isEnding) return nullptr;
  from = wanted;
  Picture blank = std::move(blanks.back());
  blanks.pop_back();
  return blank;
}

void Reel::Deliver(Picture picture, bool isRead) {
  const std::lock_guard lock(guard);
  if (!isRead) return blanks.push_back(std::move(picture));
  ahead.push_back(std::move(picture));
  state = State::Ready;
  changed.notify_all();
}

void Reel::Complain(const std::string& what) {
  const std::lock_guard lock(guard);
  complaints += (complaints.empty() ? "" : "; ") + what;
}

}  // namespace engine
