/*
 * Runs the app in a window of SDL's offscreen driver and steers it from inside. RunInWindow
 * returns once the app has quit, so a test lays out its whole plan beforehand. Player then does
 * one step of it a frame, pushing SDL events or calling the app, and writes what reaches the game
 * into one string. Compared at the end, that string shows what was heard and in which order.
 */
#include "engine/platform/window.h"

#include <SDL.h>
#ifdef __SANITIZE_ADDRESS__
#include <sanitizer/lsan_interface.h>
#endif

#include "engine/platform/view.h"
#include "engine/scene/input.h"
#include "engine/scene/scene.h"
#include "tests/support/running_app.h"

using namespace engine;

namespace {

// All but the type is zero, and the plans count on it: a mouse press that is given no place lies
// at 0, 0.
SDL_Event Event(Uint32 type) {
  SDL_Event event{};
  event.type = type;
  return event;
}

void Push(SDL_Event event) { SDL_PushEvent(&event); }

void PushKey(SDL_Keycode key, Uint16 with = 0) {
  SDL_Event event = Event(SDL_KEYDOWN);
  event.key.keysym.sym = key;
  event.key.keysym.mod = with;
  Push(event);
}

void PushWindow(Uint8 what) {
  SDL_Event event = Event(SDL_WINDOWEVENT);
  event.window.event = what;
  Push(event);
}

/// Does one thing a frame, and notes what the game hears of it.
struct Player : Component, TextListener {
  std::vector<std::function<void()>> plan;
  std::string heard;
  size_t frame = 0;

  // Input is read before the step runs, so the events a step pushes are heard in a later frame.
  void Update() override {
    const Input& input = App::Get().input;
    if (const auto pressed = input.PressedAt()) {
      // Tens of units, rounded, so that small shifts don't matter: the top left at -320, 568 is
      // written as -32 57.
      heard += "press " + std::to_string(std::lround(pressed->x / 10)) + " " +
               std::to_string(std::lround(pressed->y / 10)) + ", ";
    }
    if (input.IsBackKeyDown()) heard += "back, ";
    if (frame < plan.size()) plan[frame++]();
  }
  void OnText(const std::string& utf8) override { heard += utf8 + ", "; }
  void OnComposing(const std::string& utf8, int) override { heard += "(" + utf8 + "), "; }
  void OnKey(Key key) override { heard += "key " + std::to_string(static_cast<int>(key)) + ", "; }
  void OnFocusLost() override {}
};

/// SDL's window that nobody sees does all that a seen one does.
struct HiddenDisplay {
  HiddenDisplay() {
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    IgnoreLeaks(true);
  }
  ~HiddenDisplay() {
    IgnoreLeaks(false);
    unsetenv("SDL_VIDEODRIVER");
  }

  /// Graphics drivers leave a little behind when they are unloaded.
  static void IgnoreLeaks([[maybe_unused]] bool ignore) {
#ifdef __SANITIZE_ADDRESS__
    // The sanitizer counts these calls, so each disable needs its enable; what this thread
    // allocates in between isn't reported.
    ignore ? __lsan_disable() : __lsan_enable();
#endif
  }
};

// The display must stay the first base: bases are built in order and destroyed in reverse, so the
// driver is chosen before the app exists and the variable is removed after the app is gone.
class WindowTest : public HiddenDisplay, public RunningApp {
 protected:
  Player& player = app.scenes.Active().Root().Add<Player>();
};

TEST_F(WindowTest, TellsTheGameWhatThePlayerDoes) {
  app.paused.Subscribe(player, [this](bool isPaused) { player.heard += isPaused ? "away, " : "here, "; });
  player.plan = {
      [] {
        SDL_Event press = Event(SDL_MOUSEBUTTONDOWN);
        press.button.button = SDL_BUTTON_LEFT;
        Push(press);  // top left
        press.type = SDL_MOUSEBUTTONUP;
        Push(press);
      },
      [] {
        SDL_Event touch = Event(SDL_FINGERDOWN);
        touch.tfinger.fingerId = 77;
        // SDL gives fingers in parts of the window, from 0 to 1, so this is the middle and is
        // heard as 0 0.
        touch.tfinger.x = touch.tfinger.y = 0.5f;
        Push(touch);
      },
      [] { PushKey(SDLK_ESCAPE); },
      [] { PushKey(SDLK_BACKSPACE); },  // nobody writes yet
      [this] {
        app.input.Focus(&player);
        SDL_Event text = Event(SDL_TEXTEDITING);
        SDL_strlcpy(text.edit.text, "とう", sizeof text.edit.text);
        Push(text);
        // SDL_Event is a union, so the committed text overwrites the composed one; the queue
        // already holds its own copy of that.
        text.type = SDL_TEXTINPUT;
        SDL_strlcpy(text.text.text, "灯", sizeof text.text.text);
        Push(text);
        PushKey(SDLK_BACKSPACE);
        PushKey(SDLK_v, KMOD_LCTRL);
        // Without control the same key leaves no trace in the string: letters arrive as text, not
        // as keys.
        PushKey(SDLK_v);
      },
      [] { PushWindow(SDL_WINDOWEVENT_MINIMIZED), PushWindow(SDL_WINDOWEVENT_RESTORED); },
      [] { Push(Event(SDL_QUIT)); },
  };
  EXPECT_TRUE(RunInWindow(app, "灯台書庫"));
  EXPECT_EQ(player.heard, "press -32 57, press 0 0, back, (とう), 灯, key 0, key 7, away, here, away, ");
}

TEST_F(WindowTest, DrawsOnlyFramesInWhichSomethingChanged) {
  int drawn = 0;
  player.plan = std::vector<std::function<void()>>(8, [] {});
  // The counter is slipped in at the third step, so the window's first drawings don't count. It
  // keeps the former app.draw and calls it; the Redraw in plan[5] is then the one drawing expected
  // of the remaining frames.
  player.plan[2] = [&] { app.draw = [&drawn, draw = app.draw] { ++drawn, draw(); }; };
  player.plan[5] = [this] { app.Redraw(); };
  player.plan.push_back([this] { app.Quit(); });
  EXPECT_TRUE(RunInWindow(app, "灯台書庫"));
  EXPECT_EQ(drawn, 1);
}

}  // namespace
