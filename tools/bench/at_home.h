#pragma once

#include <any>
#include <ctime>
#include <stdexcept>
#include <string>
#include <utility>

#include "engine/app.h"
#include "engine/scene/node.h"
#include "engine/scene/scene.h"
#include "engine/window/offscreen.h"
#include "startup/game_start.h"
#include "ui/system/base_content_page.h"

constexpr double frame = 1.0 / 30;

/// Seconds that this process has worked, on all cores; or with CLOCK_THREAD_CPUTIME_ID this thread alone.
inline double ProcessorTime(clockid_t clock = CLOCK_PROCESS_CPUTIME_ID) {
  timespec now{};
  clock_gettime(clock, &now);
  return static_cast<double>(now.tv_sec) + static_cast<double>(now.tv_nsec) / 1e9;
}

/// The game at home, on its own clock, with the page faded in.
struct AtHome {
  AtHome() : app(Setup()) {
    app.waitsForWorkers = true;
    Zeph::StartGame(app, "Home");
    for (int i = 0; i < 60; ++i) app.Frame(frame);
  }
  static engine::App::Setup Setup() {
    engine::App::Setup setup;
    setup.package = Zeph::PackageFolder();
    return setup;
  }
  Zeph::BaseContentPage* Page() const { return app.scenes.FindFirst<Zeph::BaseContentPage>(); }
  /// Opens a page and waits until it stands.
  void GoTo(const std::string& name, std::any args = {}) {
    Page()->StartNextScene(name, std::move(args));
    const double end = app.GameTime() + 30;
    while (!Page() || Page()->pageName != name || Page()->IsFade()) {
      if (app.GameTime() > end) throw std::runtime_error(name + " doesn't come");
      app.Frame(frame);
    }
  }
  /// Lets the game draw each frame into this screen, and waits until it is drawn.
  void DrawOn(engine::Offscreen& screen) {
    app.draw = [&screen] {
      screen.Draw();
      screen.Finish();
    };
  }

  engine::App app;
};

/// For `StoryMemory`, which calls this program again: whether that was asked for, and is done.
bool PrintStoryMemory(int argc, char** argv);
