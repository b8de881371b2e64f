#pragma once

#include <ctime>

#include "core/game_start.h"
#include "engine/app.h"

constexpr double frame = 1.0 / 30;

/// Seconds that this process has worked, on all cores.
inline double ProcessorTime() {
  timespec now{};
  clock_gettime(CLOCK_PROCESS_CPUTIME_ID, &now);
  return static_cast<double>(now.tv_sec) + static_cast<double>(now.tv_nsec) / 1e9;
}

/// The game at home, on its own clock, with the page faded in.
struct AtHome {
  AtHome() : app(Setup()) {
    Zeph::StartGame(app, "Home");
    for (int i = 0; i < 60; ++i) app.Frame(frame);
  }
  static engine::App::Setup Setup() {
    engine::App::Setup setup;
    setup.package = Zeph::PackageFolder();
    return setup;
  }
  engine::App app;
};
