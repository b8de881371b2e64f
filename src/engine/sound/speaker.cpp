#include "engine/sound/speaker.h"

#include <SDL.h>

#include <atomic>
#include <chrono>
#include <condition_variable>
#include <mutex>
#include <utility>

#include "engine/sound/mixer.h"

namespace engine {
namespace {

using Clock = std::chrono::steady_clock;

/// Well within what a voice has in stock.
constexpr std::chrono::milliseconds pause(100);
/// Opening takes a moment that a player would hear between two taps.
constexpr std::chrono::seconds patience(10);
/// So long a sound server may take to start anew.
constexpr std::chrono::seconds recovery(1);
/// From one look for a missing device to the next: each takes this thread a few milliseconds.
constexpr std::chrono::seconds retrial(3);
/// So long the end of the game waits for a sound server.
constexpr std::chrono::seconds farewell(1);
constexpr Uint16 framesAtOnce = 1024;

}  // namespace

class Speaker::Work {
 public:
  explicit Work(std::shared_ptr<Mixer> played) : mixer(std::move(played)) {}

  void Run();
  void Wake();
  void End();
  /// Waits no longer than the end of the game may take.
  bool IsDone();

  std::atomic<bool> hasPlayed{false};
  std::atomic<bool> isMissing{false};

 private:
  static void Play(void* work, Uint8* bytes, int count);
  bool OpenDevice();
  SDL_AudioDeviceID AskForDevice();
  void CloseDevice();

  const std::shared_ptr<Mixer> mixer;
  SDL_AudioDeviceID device = 0;
  std::mutex guard;
  std::condition_variable woken, ended;
  bool isWoken = false;
  bool isLeaving = false;
  bool isDone = false;
};

Speaker::Speaker(std::shared_ptr<Mixer> mixer)
    : work(std::make_shared<Work>(std::move(mixer))), thread([held = work] { held->Run(); }) {}

Speaker::~Speaker() {
  work->End();
  if (thread.joinable()) thread.join();
}

void Speaker::Leave() {
  work->End();
  if (!work->IsDone()) thread.detach();
}

void Speaker::Wake() { work->Wake(); }
bool Speaker::HasPlayed() { return work->hasPlayed.exchange(false); }
bool Speaker::IsMissing() const { return work->isMissing; }

void Speaker::Work::End() {
  const std::lock_guard lock(guard);
  isLeaving = true;
  woken.notify_one();
}

bool Speaker::Work::IsDone() {
  std::unique_lock lock(guard);
  return ended.wait_for(lock, farewell, [this] { return isDone; });
}

void Speaker::Work::Wake() {
  {
    const std::lock_guard lock(guard);
    isWoken = true;
  }
  woken.notify_one();
}

void Speaker::Work::Run() {
  Clock::time_point lastHeard = Clock::now(), opening = lastHeard;
  std::unique_lock lock(guard);
  while (!isLeaving) {
    isWoken = false;
    lock.unlock();
    const Clock::time_point now = Clock::now();
    if (device && SDL_GetAudioDeviceStatus(device) == SDL_AUDIO_STOPPED) {
      CloseDevice();
      opening = now + recovery;
    }
    if (isMissing ? mixer->IsHeard() : mixer->Fill()) {
      lastHeard = now;
      if (!device && now >= opening && !OpenDevice()) opening = now + retrial;
    } else if (device && now - lastHeard > patience) {
      CloseDevice();
    }
    // Nobody else takes away what has ended or was stopped meanwhile.
    if (!device && !isMissing) mixer->Mix(nullptr, 0);
    lock.lock();
    const auto isWanted = [this] { return isWoken || isLeaving; };
    if (device || now < opening) {
      woken.wait_until(lock, isMissing ? opening : now + pause, isWanted);
    } else {
      woken.wait(lock, isWanted);
    }
  }
  lock.unlock();
  CloseDevice();
  lock.lock();
  isDone = true;
  ended.notify_one();
}

void Speaker::Work::Play(void* work, Uint8* bytes, int count) {
  auto& self = *static_cast<Work*>(work);
  self.hasPlayed = true;
  self.mixer->Mix(reinterpret_cast<float*>(bytes), static_cast<size_t>(count) / (2 * sizeof(float)));
}

/// On this thread: it takes some time, which the game doesn't have.
bool Speaker::Work::OpenDevice() {
  if (SDL_InitSubSystem(SDL_INIT_AUDIO) == 0) device = AskForDevice();
  isMissing = !device;
  device ? SDL_PauseAudioDevice(device, 0) : CloseDevice();
  return device != 0;
}

SDL_AudioDeviceID Speaker::Work::AskForDevice() {
  // Opened in vain, ALSA writes eight lines to the terminal. Once is enough.
  if (isMissing && SDL_GetNumAudioDevices(0) == 0) return 0;
  SDL_AudioSpec wanted{};
  wanted.freq = Mixer::rate;
  wanted.format = AUDIO_F32SYS;
  wanted.channels = 2;
  wanted.samples = framesAtOnce;
  wanted.callback = Play;
  wanted.userdata = this;
  return SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
}

/// With all that SDL knows of the sound server: that may be another one when the next sound comes.
void Speaker::Work::CloseDevice() {
  if (device) SDL_CloseAudioDevice(device);
  device = 0;
  if (SDL_WasInit(SDL_INIT_AUDIO)) SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

}  // namespace engine
