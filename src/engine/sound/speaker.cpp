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
/// So long a sound server may take to start anew.
constexpr std::chrono::seconds recovery(1);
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
  Clock::time_point lastHeard = Clock::now(), opening = lastHeard;
  bool isMissing = false;
  std::unique_lock lock(guard);
  while (!isLeaving && !isMissing) {
    isWoken = false;
    lock.unlock();
    const Clock::time_point now = Clock::now();
    if (device && SDL_GetAudioDeviceStatus(device) == SDL_AUDIO_STOPPED) {
      CloseDevice();
      opening = now + recovery;
    }
    if (mixer.Fill()) {
      lastHeard = now;
      if (!device && now >= opening) isMissing = !OpenDevice();
    } else if (device && now - lastHeard > patience) {
      CloseDevice();
    }
    // Nobody else takes away what has ended or was stopped meanwhile.
    if (!device) mixer.Mix(nullptr, 0);
    lock.lock();
    const auto isWanted = [this] { return isWoken || isLeaving; };
    if (device || now < opening) {
      woken.wait_for(lock, pause, isWanted);
    } else if (!isMissing) {
      woken.wait(lock, isWanted);
    }
  }
  lock.unlock();
  CloseDevice();
  hasFailed = isMissing;  // last: whoever hears of it joins this thread
}

/// On this thread: it takes some time, which the game doesn't have.
bool Speaker::OpenDevice() {
  if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0) return false;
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

/// With all that SDL knows of the sound server: that may be another one when the next sound comes.
void Speaker::CloseDevice() {
  if (device) SDL_CloseAudioDevice(device);
  device = 0;
  if (SDL_WasInit(SDL_INIT_AUDIO)) SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

}  // namespace engine
