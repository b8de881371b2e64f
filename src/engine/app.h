#pragma once

#include <chrono>
#include <filesystem>
#include <functional>
#include <memory>
#include <random>

#include "engine/base/signal.h"

namespace engine {

class Clips;
class Input;
class Package;
class Routines;
class Scenes;
class Settings;
class Sound;
class Sprites;
class Steps;
class Styles;
class Templates;
class Timers;
class Tweens;
class View;

/// What the wall clock shows. Handed in, so that a test plays an hour in a second and twice the same.
struct Calendar {
  std::function<std::chrono::system_clock::time_point()> now = [] { return std::chrono::system_clock::now(); };
  /// What the device's time zone adds to a moment.
  std::function<std::chrono::seconds(std::chrono::system_clock::time_point)> offset;
  static Calendar OfDevice();
};

/// The running game: everything that lives as long as the process. One at a time.
class App {
 public:
  struct Setup {
    std::filesystem::path package;  // what ships; read only
    std::filesystem::path home;     // what the player has; empty keeps everything in memory
    Calendar calendar = Calendar::OfDevice();
    unsigned seed = std::random_device{}();
  };

  explicit App(Setup setup);
  ~App();
  App(const App&) = delete;
  App& operator=(const App&) = delete;

  static App& Get();
  static bool IsThere();

  /// One frame of the game: first steps, input, updates, timers and tweens, routines, late steps, the drawing (when
  /// the screen has changed and somebody draws), those who waited for it; then the destroyed are freed.
  void Frame(double seconds);

  /// How often a second the game wants to be stepped.
  int frameRate = 30;
  /// How fast the game's time goes beside the clock on the wall. Sounds, movies and the locks of buttons keep to
  /// that clock.
  double pace = 1;
  /// For a game that runs faster than that clock, as in a test: each frame waits for the workers that it asks for
  /// something, and what comes when doesn't depend on the machine. No player waits for them.
  bool waitsForWorkers = false;
  /// Goes on while nobody looks, for developers who look at something beside it.
  bool runsInBackground = false;
  /// The platform says that the application is put aside (true) or comes back.
  void Pause(bool isPaused);
  Signal<bool> paused;
  void Quit() { wantsToQuit = true; }
  bool WantsToQuit() const { return wantsToQuit; }

  double DeltaTime() const { return delta; }
  double GameTime() const { return time; }
  // The same by the clock on the wall.
  double RealDelta() const { return realDelta; }
  double RealTime() const { return realTime; }

  /// Something visible has changed: this frame must be drawn.
  void Redraw() { isChanged = true; }
  /// The last picture stays as long as somebody holds it: behind it a whole scene may change. None lets go.
  void HoldPicture(const Object* holder) { pictureHolder = holder; }
  bool IsPictureHeld() const { return static_cast<bool>(pictureHolder); }
  /// Set by who owns a screen; without it frames count as drawn at once.
  std::function<void()> draw;

  Calendar calendar;
  std::mt19937 random;
  /// Where the player's things are kept; empty when they aren't.
  const std::filesystem::path home;

 private:
  struct Parts;
  std::unique_ptr<Parts> parts;
  double delta = 0;
  double time = 0;
  double realDelta = 0;
  double realTime = 0;
  bool isChanged = true;
  Ref<const Object> pictureHolder;
  bool wantsToQuit = false;

 public:
  Package& package;
  Settings& settings;
  Sound& sound;
  View& view;
  Sprites& sprites;
  Styles& styles;
  Templates& templates;
  Scenes& scenes;
  Steps& steps;
  Timers& timers;
  Tweens& tweens;
  Clips& clips;
  Routines& routines;
  Input& input;
};

/// Seconds of game time that this frame is long.
inline double DeltaTime() { return App::Get().DeltaTime(); }

}  // namespace engine
