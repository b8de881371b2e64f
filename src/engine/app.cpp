#include "engine/app.h"

#include <ctime>
#include <stdexcept>

#include "engine/base/log.h"
#include "engine/base/routine.h"
#include "engine/base/timers.h"
#include "engine/pictures/sprite.h"
#include "engine/platform/view.h"
#include "engine/scene/animator.h"
#include "engine/scene/input.h"
#include "engine/scene/scene.h"
#include "engine/scene/steps.h"
#include "engine/scene/style.h"
#include "engine/scene/template.h"
#include "engine/scene/tween.h"
#include "engine/sound/sound.h"
#include "engine/store/package.h"
#include "engine/store/settings.h"

namespace engine {
namespace {

App* current = nullptr;

/// While it is there, also if a part of the game can't be made.
struct Place {
  explicit Place(App& app) {
    if (current) throw std::logic_error("One game at a time");
    current = &app;
  }
  ~Place() { current = nullptr; }
  Place(const Place&) = delete;
};

}  // namespace

Calendar Calendar::OfDevice() {
  Calendar calendar;
  calendar.offset = [](std::chrono::system_clock::time_point moment) {
    const std::time_t seconds = std::chrono::system_clock::to_time_t(moment);
    std::tm local{};
    localtime_r(&seconds, &local);
    return std::chrono::seconds(local.tm_gmtoff);
  };
  return calendar;
}

// In the order in which they need each other; the last goes first.
struct App::Parts {
  Parts(App& app, const Setup& setup)
      : place(app),
        package(setup.package),
        settings(setup.home.empty() ? std::filesystem::path() : setup.home / "settings.json"),
        sprites(package),
        styles(package),
        templates(package, styles, sprites),
        input(scenes, view) {}

  Place place;
  Package package;
  Settings settings;
  Sound sound;
  View view;
  Sprites sprites;
  Styles styles;
  Templates templates;
  Routines routines;
  Steps steps;
  Timers timers;
  Tweens tweens;
  Clips clips;
  Scenes scenes;
  Input input;
};

App::App(Setup setup)
    : calendar(setup.calendar),
      random(setup.seed),
      home(setup.home),
      parts(std::make_unique<Parts>(*this, setup)),
      package(parts->package),
      settings(parts->settings),
      sound(parts->sound),
      view(parts->view),
      sprites(parts->sprites),
      styles(parts->styles),
      templates(parts->templates),
      scenes(parts->scenes),
      steps(parts->steps),
      timers(parts->timers),
      tweens(parts->tweens),
      clips(parts->clips),
      routines(parts->routines),
      input(parts->input) {
  scenes.AddMaker({[this](const std::string& name) { return templates.Has("Scenes/" + name); },
                   [this](const std::string& name) { return templates.Make("Scenes/" + name); }});
}

App::~App() {
  scenes.UnloadAll();
  steps.FreeBuried();
  settings.Finish();
  parts.reset();
}

App& App::Get() {
  if (!current) throw std::logic_error("No game is running");
  return *current;
}

double GameTime() { return App::Get().GameTime(); }

bool App::IsThere() { return current != nullptr; }

void App::Frame(double seconds) {
  realDelta = seconds;
  realTime += seconds;
  delta = seconds * pace;
  time += delta;
  routines.BeginFrame();
  sound.Step(realDelta);
  scenes.Step();
  scenes.Resize(view.Size());
  steps.RunStarts();
  input.Step();
  steps.RunUpdates();
  timers.Step(delta);
  tweens.Step(delta);
  clips.Step(delta);
  routines.Step(delta);
  steps.RunLateUpdates();
  if (!pictureHolder && std::exchange(isChanged, false) && draw) Attempt("Drawing", draw);
  routines.StepDrawn(delta);
  steps.FreeBuried();
  settings.Step(realDelta, waitsForWorkers);
}

void App::Pause(bool isPaused) {
  if (isPaused) settings.Finish();  // it may never come back
  paused.Emit(isPaused);
  Redraw();
}

}  // namespace engine
