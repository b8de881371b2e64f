#include <benchmark/benchmark.h>

#include <algorithm>
#include <chrono>
#include <thread>

#include "bench/at_home.h"
#include "core/config/game_config.h"
#include "engine/scene/scene.h"
#include "engine/window/offscreen.h"
#include "ui/system/base_content_page.h"

namespace {

using Clock = std::chrono::steady_clock;
using Seconds = std::chrono::duration<double>;

/// The game in real time and drawn, as a player has it.
class Player {
 public:
  Player() {
    home.app.waitsForWorkers = false;
    home.app.draw = [this] { screen.Draw(); };
    for (int i = 0; i < 10; ++i) Frame();
  }

  Zeph::BaseContentPage* Page() {
    const auto pages = home.app.scenes.FindAll<Zeph::BaseContentPage>();
    return pages.empty() ? nullptr : pages.front();
  }

  /// Answers how long it took until the page stood, without the two fades; below 0 when it didn't come.
  double GoTo(const std::string& name) {
    Page()->StartNextScene(name);
    const auto begin = Clock::now();
    const auto elapsed = [&] { return Seconds(Clock::now() - begin).count(); };
    const auto stands = [&] { return Page() && Page()->pageName == name && !Page()->IsFade(); };
    while (!stands() && elapsed() < 10) Frame();
    const double took = elapsed() - 2 * Zeph::GameConfig::SCENE_FADE_TIME;
    for (int i = 0; i < 5; ++i) Frame();
    return stands() ? took : -1;
  }

  double longestFrame = 0;  // of processor time on the main thread

 private:
  void Frame() {
    const auto now = Clock::now();
    const double worked = ProcessorTime(CLOCK_THREAD_CPUTIME_ID);
    home.app.Frame(Seconds(now - std::exchange(last, now)).count());
    longestFrame = std::max(longestFrame, ProcessorTime(CLOCK_THREAD_CPUTIME_ID) - worked);
    std::this_thread::sleep_until(now + Seconds(1.0 / home.app.frameRate));
  }

  AtHome home;
  engine::Offscreen screen{home.app, 640, 1136};
  Clock::time_point last = Clock::now();
};

/// From a tap at home until the page stands, beyond the two fades.
void ComeTo(benchmark::State& state, const std::string& page) {
  Player player;
  player.longestFrame = 0;
  for (auto _ : state) {
    const bool isHome = page == "Home";
    if (isHome) player.GoTo("Menu");
    const double seconds = player.GoTo(page);
    if (!isHome) player.GoTo("Home");
    if (seconds < 0) return state.SkipWithError("the page doesn't come");
    state.SetIterationTime(seconds);
  }
  state.counters["longest frame ms"] = player.longestFrame * 1000;
}

const bool isRegistered = [] {
  for (const char* page :
       {"Title", "Home", "Partner", "Menu", "PlayerInfo", "Help", "Option", "FaqAndContact", "MenuLicense"}) {
    benchmark::RegisterBenchmark((std::string("ComeTo/") + page).c_str(), ComeTo, std::string(page))
        ->Unit(benchmark::kMillisecond)
        ->UseManualTime()
        ->Iterations(5);
  }
  return true;
}();

}  // namespace
