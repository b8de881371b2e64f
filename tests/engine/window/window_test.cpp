#include "engine/window/window.h"

#include <SDL.h>
#ifdef __SANITIZE_ADDRESS__
#include <sanitizer/lsan_interface.h>
#endif

#include <chrono>

#include "engine/platform/device.h"
#include "engine/platform/view.h"
#include "engine/scene/input.h"
#include "engine/scene/scene.h"
#include "tests/support/running_app.h"

using namespace engine;

namespace {

SDL_Event Event(Uint32 type) {
  SDL_Event event{};
  event.type = type;
  return event;
}

void Push(SDL_Event event) { SDL_PushEvent(&event); }

void PushKey(SDL_Keycode key, Uint16 with = 0, SDL_Scancode place = SDL_SCANCODE_UNKNOWN) {
  SDL_Event event = Event(SDL_KEYDOWN);
  event.key.keysym.sym = key;
  event.key.keysym.scancode = place;
  event.key.keysym.mod = with;
  Push(event);
}

void PushText(const char* text) {
  SDL_Event event = Event(SDL_TEXTINPUT);
  SDL_strlcpy(event.text.text, text, sizeof event.text.text);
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

  void Update() override {
    const Input& input = App::Get().input;
    if (const auto pressed = input.PressedAt()) {
      heard += "press " + std::to_string(std::lround(pressed->x / 10)) + " " +
               std::to_string(std::lround(pressed->y / 10)) + ", ";
    }
    if (input.IsBackKeyDown()) heard += "back, ";
    if (frame < plan.size()) plan[frame++]();
  }
  void OnText(const std::string& utf8) override { heard += utf8 + ", "; }
  void OnComposing(const std::string& utf8, int) override { heard += "(" + utf8 + "), "; }
  std::string EndComposing() override {
    heard += "end, ";
    return "みお";
  }
  void OnKey(Key key) override {
    if (key != Key::Other) heard += "key " + std::to_string(static_cast<int>(key)) + ", ";
  }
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
    ignore ? __lsan_disable() : __lsan_enable();
#endif
  }
};

class WindowTest : public HiddenDisplay, public RunningApp {
 protected:
  Player& player = app.scenes.Active().Root().Add<Player>();
};

class WritingTest : public WindowTest {
 protected:
  void SetUp() override {
    SDL_version sdl;
    SDL_GetVersion(&sdl);
    if (sdl.patch >= 50) GTEST_SKIP() << "This SDL 2 stands on SDL 3, and breaks off when a program pushes a text";
  }
};

TEST_F(WindowTest, TellsTheGameWhatThePlayerDoes) {
  app.paused.Subscribe(player, [this](bool isPaused) {
    player.heard += std::string(isPaused ? "away" : "here") + (IsScreenKeptOn() ? " in the light, " : ", ");
  });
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
        touch.tfinger.x = touch.tfinger.y = 0.5f;
        Push(touch);
      },
      [] { PushKey(SDLK_ESCAPE); },
      [] { PushKey(SDLK_BACKSPACE); },  // nobody writes yet
      [this] {
        app.input.Focus(&player);
        PushKey(SDLK_BACKSPACE);
        PushKey(SDLK_v, KMOD_LCTRL);
        PushKey(SDLK_v);
      },
      [] {
        KeepScreenOn(true);
        PushWindow(SDL_WINDOWEVENT_MINIMIZED), PushWindow(SDL_WINDOWEVENT_RESTORED);
      },
      [this] {
        app.runsInBackground = true;  // then it hears of neither
        PushWindow(SDL_WINDOWEVENT_MINIMIZED), PushWindow(SDL_WINDOWEVENT_RESTORED);
      },
      [] { Push(Event(SDL_QUIT)); },
  };
  EXPECT_TRUE(RunInWindow(app, "灯台書庫"));
  EXPECT_EQ(player.heard, "press -32 57, press 0 0, back, key 0, key 7, away, here in the light, away, ");
}

TEST_F(WritingTest, TakesWhatIsUnderlinedWhenAnotherWindowComes) {
  const auto compose = [](const char* text) {
    SDL_Event event = Event(SDL_TEXTEDITING);
    SDL_strlcpy(event.edit.text, text, sizeof event.edit.text);
    Push(event);
  };
  app.input.Focus(&player);
  player.plan = {[&] { compose("みお"), PushWindow(SDL_WINDOWEVENT_FOCUS_LOST), compose(""), PushText("みお"); },
                 [] { PushText("み"); },  // again, by a key of its own
                 [&] { app.input.Focus(nullptr), app.input.Focus(&player), PushKey(SDLK_m), PushText("み"); },
                 [this] { app.Quit(); }};
  EXPECT_TRUE(RunInWindow(app, "灯台書庫"));
  EXPECT_EQ(player.heard, "(みお), end, (), み, end, み, ");
}

/// A layout without Latin letters names the key by its own letter, and reports that as text, too.
TEST_F(WritingTest, KnowsCommandsByTheirPlaceOnOtherLayouts) {
  const auto press = [](SDL_Keycode letter, const char* text, SDL_Scancode place, Uint16 with = 0) {
    PushKey(letter, with, place);
    PushText(text);
  };
  app.input.Focus(&player);
  player.plan = {[&] {
                   press(0x43C, "м", SDL_SCANCODE_V);
                   press(0x43C, "м", SDL_SCANCODE_V, KMOD_LCTRL);
                   press(0x30D2, "ヒ", SDL_SCANCODE_V, KMOD_LCTRL);
                   press(0x44F, "я", SDL_SCANCODE_Z, KMOD_LCTRL);
                   press(0xF6, "ö", SDL_SCANCODE_X, KMOD_LCTRL);  // Turkish has its own X elsewhere
                   PushKey(SDLK_q, KMOD_LCTRL, SDL_SCANCODE_A);   // and French its A
                   press(0x444, "ф", SDL_SCANCODE_A);
                 },
                 [this] { app.Quit(); }};
  EXPECT_TRUE(RunInWindow(app, "灯台書庫"));
  EXPECT_EQ(player.heard, "м, key 7, key 7, ф, ");
}

TEST_F(WindowTest, ATouchEndsWithTheFocus) {
  const auto touch = [](Uint32 type, float x) {
    SDL_Event event = Event(type);
    event.tfinger.fingerId = 77;
    event.tfinger.x = event.tfinger.y = x;
    Push(event);
  };
  const auto note = [this] { player.heard += app.input.IsPointerDown() ? "down, " : "up, "; };
  const auto wait = [] {};  // a slow game hears of it a frame later
  player.plan = {[&] { touch(SDL_FINGERDOWN, 0.5f); },
                 wait,
                 [&] { note(), PushWindow(SDL_WINDOWEVENT_FOCUS_LOST); },
                 wait,
                 [&] { note(), touch(SDL_FINGERMOTION, 0.6f); },
                 wait,
                 [&] { note(), touch(SDL_FINGERUP, 0.6f), touch(SDL_FINGERDOWN, 0.5f); },
                 wait,
                 [&] { note(), app.Quit(); }};
  EXPECT_TRUE(RunInWindow(app, "灯台書庫"));
  EXPECT_EQ(player.heard, "press 0 0, down, up, up, press 0 0, down, ");
}

TEST_F(WindowTest, DrawsOnlyFramesInWhichSomethingChanged) {
  int drawn = 0;
  player.plan = std::vector<std::function<void()>>(8, [] {});
  player.plan[2] = [&] { app.draw = [&drawn, draw = app.draw] { ++drawn, draw(); }; };
  player.plan[5] = [this] { app.Redraw(); };
  player.plan.push_back([this] { app.Quit(); });
  EXPECT_TRUE(RunInWindow(app, "灯台書庫"));
  EXPECT_EQ(drawn, 1);
}

/// It sees at once what it touches; when it goes up, lists measure their speed over a whole frame. What comes right
/// behind it tells whether a frame came between them, however busy the machine is.
TEST_F(WindowTest, AFingerThatGoesDownDoesntWaitForTheNextFramesTime) {
  using Clock = std::chrono::steady_clock;
  const Clock::time_point end = Clock::now() + std::chrono::milliseconds(900);
  bool isInTime = false;  // else the next frame makes up for it
  double waited = 0;      // as much of it as a frame covers
  const auto touchAndKey = [](Uint32 type) {
    SDL_Event event = Event(type);
    event.tfinger.fingerId = 7;
    Push(event);
    PushKey(SDLK_ESCAPE);
  };
  const auto note = [this] { player.heard += app.input.IsPointerDown() ? "down; " : "up; "; };
  player.plan = {[&] { touchAndKey(SDL_FINGERDOWN); }, [&] { note(), isInTime = Clock::now() < end; },
                 [&] { waited = app.RealDelta(), note(), touchAndKey(SDL_FINGERUP); }, [&] { note(), app.Quit(); }};
  app.frameRate = 1;
  EXPECT_TRUE(RunInWindow(app, "灯台書庫"));
  EXPECT_EQ(player.heard, "press -32 57, down; back, down; back, up; ");
  EXPECT_TRUE(waited == 0.1 || !isInTime) << "the next one comes in its own time";
}

}  // namespace
