#include "engine/sound/speaker.h"

#include <SDL.h>

#include <chrono>

#include "engine/sound/mixer.h"

namespace engine {
namespace {

using Clock = std::chrono::steady_clock;

/// Well within what a voice has in stock.
constexpr std::chrono::milliseconds pause(100);
/// Opening takes a moment that a player would hear between two taps.
constexpr std::chrono::seconds patience(10);
constexpr Uint16 framesAtOnce = 1024;

void Play(void* mixer, Uint8* bytes, int count) {
  static_cast<Mixer*>(mixer)->Mix(reinterpret_cast<float*>(bytes),
                                  static_cast<size_t>(count) / (2 * sizeof(float)));
}

}  // namespace

Speaker::Speaker(Mixer& played) : mixer(played), thread([this] { Run(); }) {}

Speaker::~Speaker() {
  {
    const std::lock_guard lock(guard);
    isLeaving = true;
  }
  woken.notify_one();
  thread.join();
}

void Speaker::Wake() {
  {
    const std::lock_guard lock(guard);
    isWoken = true;
  }
  woken.notify_one();
}

void Speaker::Run() {
  Clock::time_point lastHeard = Clock::now();
  std::unique_lock lock(guard);
  while (!isLeaving && !hasFailed) {
    isWoken = false;
    lock.unlock();
    const Clock::time_point now = Clock::now();
    if (mixer.Fill()) {
      lastHeard = now;
      if (!device && !OpenDevice()) hasFailed = true;
    } else if (device && now - lastHeard > patience) {
      CloseDevice();
    }
    // Nobody else takes away what has ended or was stopped meanwhile.
    if (!device) mixer.Mix(nullptr, 0);
    lock.lock();
    const auto isWanted = [this] { return isWoken || isLeaving; };
    if (device) {
      woken.wait_for(lock, pause, isWanted);
    } else {
      woken.wait(lock, isWanted);
    }
  }
  lock.unlock();
  CloseDevice();
  SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

/// On this thread: it takes some time, which the game doesn't have.
bool Speaker::OpenDevice() {
  if (!SDL_WasInit(SDL_INIT_AUDIO) && SDL_InitSubSystem(SDL_INIT_AUDIO) != 0) return false;
  SDL_AudioSpec wanted{};
  wanted.freq = Mixer::rate;
  wanted.format = AUDIO_F32SYS;
  wanted.channels = 2;
  wanted.samples = framesAtOnce;
  wanted.callback = Play;
  wanted.userdata = &mixer;
  device = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
  if (device) SDL_PauseAudioDevice(device, 0);
  return device != 0;
}

void Speaker::CloseDevice() {
  if (device) SDL_CloseAudioDevice(device);
  device = 0;
}

}  // namespace engine
