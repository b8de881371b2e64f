#include "engine/window/window.h"

#include <EGL/egl.h>
#include <SDL.h>

#include <chrono>
#include <cstdio>
#include <map>
#include <stdexcept>
#include <string_view>
#include <thread>
#include <utility>

#include "engine/app.h"
#include "engine/base/log.h"
#include "engine/pictures/stored_picture.h"
#include "engine/pictures/texture.h"
#include "engine/platform/device.h"
#include "engine/platform/memory.h"
#include "engine/platform/view.h"
#include "engine/render/painter.h"
#include "engine/scene/input.h"
#include "engine/sound/sound.h"
#include "engine/store/package.h"
#include "engine/text/fonts.h"
#include "engine/window/offscreen.h"

namespace engine {
namespace {

using Clock = std::chrono::steady_clock;

/// A step never covers more, whatever held the game up.
constexpr double longestFrame = 0.1;
constexpr std::chrono::seconds tidyingPause(10);
constexpr float shareOfDisplay = 0.9f;

/// Draws with EGL on an X server, or with GLX.
void UseEgl(bool isUsed) {
  SDL_SetHint(SDL_HINT_OPENGL_ES_DRIVER, isUsed ? "1" : "0");
  SDL_SetHint(SDL_HINT_VIDEO_X11_FORCE_EGL, isUsed ? "1" : "0");
}

void SetHints() {
  UseEgl(true);
  SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");  // a finger is no mouse as well
  SDL_SetHint(SDL_HINT_ANDROID_TRAP_BACK_BUTTON, "1");
  SDL_SetHint(SDL_HINT_IME_SHOW_UI, "1");
  SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1");
  SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1");
  SDL_SetHint(SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, "0");  // the desktop keeps its shadows and effects
}

/// Without a display SDL takes a driver that nobody sees. Tests ask for it by name.
bool HasDisplay() {
  const std::string_view driver = SDL_GetCurrentVideoDriver();
  const bool isSeen = driver != "offscreen" && driver != "dummy";
  if (isSeen || SDL_getenv("SDL_VIDEODRIVER")) return true;
  SDL_SetError("there is no display");
  return false;
}

/// Where an X server's pixels have 16 or 30 bits, SDL finds their colours with GLX, if the server has it.
/// Answers whether there is still a display.
bool FitColours() {
  constexpr Uint32 usual = 24;
  SDL_DisplayMode desktop{};
  const bool isX = std::string_view(SDL_GetCurrentVideoDriver()) == "x11";
  if (!isX || SDL_GetDesktopDisplayMode(0, &desktop) != 0 || SDL_BITSPERPIXEL(desktop.format) == usual) return true;
  UseEgl(false);
  if (SDL_GL_LoadLibrary(nullptr) == 0) {
    SDL_GL_UnloadLibrary();
    return true;
  }
  UseEgl(true);  // for which SDL has to begin again
  // A server begins anew when the last program leaves, and so this one stays.
  eglInitialize(eglGetDisplay(EGL_DEFAULT_DISPLAY), nullptr, nullptr);
  while (SDL_WasInit(SDL_INIT_VIDEO)) SDL_QuitSubSystem(SDL_INIT_VIDEO);  // SDL_Quit would forget the hints
  return SDL_InitSubSystem(SDL_INIT_VIDEO) == 0;
}

SDL_Window* OpenWindow(const std::string& title) {
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
  SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);
  SDL_Rect room{0, 0, static_cast<int>(View::width), static_cast<int>(View::baseHeight)};
  SDL_GetDisplayUsableBounds(0, &room);
  const float scale = shareOfDisplay * std::min(static_cast<float>(room.w) / View::width,
                                                static_cast<float>(room.h) / View::baseHeight);
  return SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED,
                          static_cast<int>(View::width * scale), static_cast<int>(View::baseHeight * scale),
                          SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
}

void ShowIcon(SDL_Window* window, const Package& package) {
  const auto stored = package.Read("icon");
  if (!stored) return;
  StoredPicture icon = StoredPicture::Read(*stored);
  for (size_t i = 0; i < icon.pixels.size(); i += 4) {  // a desktop wants colours that alpha hasn't touched
    const int alpha = std::max<int>(icon.pixels[i + 3], 1);
    for (size_t part = i; part < i + 3; ++part)
      icon.pixels[part] = static_cast<uint8_t>(std::min(icon.pixels[part] * 255 / alpha, 255));
  }
  SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormatFrom(icon.pixels.data(), icon.width, icon.height, 32,
                                                            icon.width * 4, SDL_PIXELFORMAT_RGBA32);
  SDL_SetWindowIcon(window, surface);
  SDL_FreeSurface(surface);
}

/// On a layout of kana or Russian letters a command's key is known by its place.
SDL_Keycode CommandOf(const SDL_Keysym& key) {
  constexpr SDL_Keycode lastLatin = 0x24F;
  const bool hasLetter = key.scancode >= SDL_SCANCODE_A && key.scancode <= SDL_SCANCODE_Z;
  return hasLetter && key.sym > lastLatin ? SDLK_a + (key.scancode - SDL_SCANCODE_A) : key.sym;
}

/// Such a layout reports the letter as typed text, too, right behind the key.
void DropTextOfCommand() {
  SDL_Event next;
  if (SDL_PeepEvents(&next, 1, SDL_PEEKEVENT, SDL_FIRSTEVENT, SDL_LASTEVENT) == 1 && next.type == SDL_TEXTINPUT)
    SDL_PeepEvents(&next, 1, SDL_GETEVENT, SDL_TEXTINPUT, SDL_TEXTINPUT);
}

/// The editing keys, as the field under the keyboard knows them.
TextListener::Key EditingKey(const SDL_Keysym& key) {
  using Key = TextListener::Key;
  static const std::map<SDL_Keycode, Key> plain = {{SDLK_BACKSPACE, Key::Backspace}, {SDLK_DELETE, Key::Delete},
                                                   {SDLK_LEFT, Key::Left},           {SDLK_RIGHT, Key::Right},
                                                   {SDLK_HOME, Key::Home},           {SDLK_END, Key::End},
                                                   {SDLK_RETURN, Key::Enter},        {SDLK_KP_ENTER, Key::Enter}};
  static const std::map<SDL_Keycode, Key> withControl = {
      {SDLK_v, Key::Paste}, {SDLK_c, Key::Copy}, {SDLK_x, Key::Cut}, {SDLK_a, Key::SelectAll}};
  const bool isCommand = key.mod & (KMOD_CTRL | KMOD_GUI);
  const auto& keys = isCommand ? withControl : plain;
  const auto found = keys.find(isCommand ? CommandOf(key) : key.sym);
  return found == keys.end() ? Key::Other : found->second;
}

/// The game on a display: its window, the player's fingers and keys, and the pace of its frames.
class AppWindow {
 public:
  AppWindow(App& played, const std::string& title);
  ~AppWindow();
  AppWindow(const AppWindow&) = delete;
  AppWindow& operator=(const AppWindow&) = delete;

  void Run();

 private:
  void Resize();
  void Draw();
  void WaitUntil(Clock::time_point moment);
  void SetPaused(bool paused);

  void Handle(const SDL_Event& event);
  void HandleWindow(const SDL_WindowEvent& event);
  void HandleKey(const SDL_KeyboardEvent& event);
  void HandleFinger(const SDL_TouchFingerEvent& event);
  Vec2 FromMouse(int x, int y) const;
  int NumberOf(SDL_FingerID finger);

  void ShowKeyboard(bool isOpen);
  void PlaceText();

  App& app;
  SDL_Window* window = nullptr;
  SDL_GLContext context = nullptr;
  std::unique_ptr<Painter> painter;
  Vec2 pixels;           // the window's size in real pixels
  float density = 1;     // real pixels to one of the desktop's
  bool isKept = false;   // the driver leaves a shown picture in place
  bool isShown = false;  // and there is one
  bool isHeard = false;  // sound has waited for the first picture
  bool isPaused = false;
  bool keepsScreenOn = false;  // as soon as it is no longer paused
  bool isClosed = false;
  std::map<SDL_FingerID, int> fingers;
  Box textPlace;
};

AppWindow::AppWindow(App& played, const std::string& title) : app(played) {
  SetHints();
  // For a desktop that tells who plays sounds, or keeps the screen on.
  SDL_SetHint(SDL_HINT_APP_NAME, title.c_str());
  Painter::PrepareDriver();
  if (SDL_Init(SDL_INIT_VIDEO) == 0 && FitColours() && HasDisplay()) window = OpenWindow(title);
  if (window) context = SDL_GL_CreateContext(window);
  if (!context) throw std::runtime_error(std::string("The game can't open its window: ") + SDL_GetError());
  SDL_GL_SetSwapInterval(1);
  SDL_StopTextInput();
  painter = std::make_unique<Painter>(app);
  Resize();
  app.draw = [this] { Draw(); };
  app.input.showKeyboard = [this](bool isOpen, Box) { ShowKeyboard(isOpen); };
}

AppWindow::~AppWindow() {
  app.draw = nullptr;
  app.input.showKeyboard = nullptr;
  app.sound.LeaveDevice();
  painter.reset();
  Texture::ForgetAll();
  SDL_GL_DeleteContext(context);
  SDL_DestroyWindow(window);
  // It would wait for a sound server that hangs.
  if (!SDL_WasInit(SDL_INIT_AUDIO)) SDL_Quit();
}

// ---------------------------------------------------------------- what is seen

void AppWindow::Resize() {
  int width = 0, height = 0, desktopWidth = 0;
  SDL_GL_GetDrawableSize(window, &width, &height);
  SDL_GetWindowSize(window, &desktopWidth, nullptr);
  if (width <= 0 || desktopWidth <= 0) return;
  pixels = {static_cast<float>(width), static_cast<float>(height)};
  density = pixels.x / static_cast<float>(desktopWidth);
  app.view.SetWindow(width, height);
  const EGLDisplay display = eglGetCurrentDisplay();
  isKept = display != EGL_NO_DISPLAY &&
           eglSurfaceAttrib(display, eglGetCurrentSurface(EGL_DRAW), EGL_SWAP_BEHAVIOR, EGL_BUFFER_PRESERVED);
  isShown = false;
  app.Redraw();
}

void AppWindow::Draw() {
  if (painter->Draw(isKept && isShown)) SDL_GL_SwapWindow(window);
  isShown = true;
}

// ---------------------------------------------------------------- time

void AppWindow::Run() {
  Clock::time_point last = Clock::now(), next = last, tidying = last + tidyingPause;
  while (!app.WantsToQuit() && !isClosed) {
    WaitUntil(next);
    const Clock::time_point now = Clock::now();
    const double passed = std::chrono::duration<double>(now - last).count();
    last = now;
    if (isPaused) continue;
    app.Frame(std::min(passed, longestFrame));
    if (isShown && !std::exchange(isHeard, true)) {
      LogInfo("The first picture is shown");
      // The picture must not wait for these.
      app.sound.OpenDevice();
      Attempt("The window's icon", [this] { ShowIcon(window, app.package); });
    }
    PlaceText();
    if (now > tidying) {
      ReturnMemory();
      tidying = now + tidyingPause;
    }
    const std::chrono::duration<double> pace(1.0 / app.frameRate);
    next = std::max(std::min(next, now) + std::chrono::duration_cast<Clock::duration>(pace), now);
  }
  SetPaused(true);
}

/// Sleeps, but for what the player does. What a finger touches answers at once; not when it goes up, as lists
/// measure their speed over that frame. Put aside, the game sleeps until it is wanted again.
void AppWindow::WaitUntil(Clock::time_point moment) {
  constexpr int forEver = -1;
  SDL_Event event;
  while (!isClosed) {
    const auto left = std::chrono::ceil<std::chrono::milliseconds>(moment - Clock::now()).count();
    const int patience = isPaused ? forEver : std::max(static_cast<int>(left), 0);
    if (SDL_WaitEventTimeout(&event, patience) == 1) {
      Handle(event);
      if (event.type == SDL_FINGERDOWN || event.type == SDL_MOUSEBUTTONDOWN) return;
    } else if (left <= 0) {
      return;
    }
  }
}

void AppWindow::SetPaused(bool paused) {
  if (paused == isPaused) return;
  isPaused = paused;
  if (paused) keepsScreenOn = IsScreenKeptOn();
  KeepScreenOn(keepsScreenOn && !paused);
  app.Pause(paused);
}

// ---------------------------------------------------------------- what the player does

void AppWindow::Handle(const SDL_Event& event) {
  switch (event.type) {
    case SDL_QUIT:
    case SDL_APP_TERMINATING:
      isClosed = true;
      break;
    case SDL_APP_WILLENTERBACKGROUND:
      SetPaused(!app.runsInBackground);
      break;
    case SDL_APP_DIDENTERFOREGROUND:
      SetPaused(false);
      break;
    case SDL_WINDOWEVENT:
      HandleWindow(event.window);
      break;
    case SDL_MOUSEBUTTONDOWN:
      if (event.button.button == SDL_BUTTON_LEFT)
        app.input.PointerDown(0, FromMouse(event.button.x, event.button.y));
      break;
    case SDL_MOUSEBUTTONUP:
      if (event.button.button == SDL_BUTTON_LEFT) app.input.PointerUp(0, FromMouse(event.button.x, event.button.y));
      break;
    case SDL_MOUSEMOTION:
      app.input.PointerMove(0, FromMouse(event.motion.x, event.motion.y));
      break;
    case SDL_MOUSEWHEEL: {
      int x = 0, y = 0;
      SDL_GetMouseState(&x, &y);
      app.input.Wheel(FromMouse(x, y), event.wheel.preciseX - event.wheel.preciseY);
      break;
    }
    case SDL_FINGERDOWN:
    case SDL_FINGERMOTION:
    case SDL_FINGERUP:
      HandleFinger(event.tfinger);
      break;
    case SDL_KEYDOWN:
      HandleKey(event.key);
      break;
    case SDL_TEXTINPUT:
      app.input.Text(event.text.text);
      break;
    case SDL_TEXTEDITING:
      app.input.Composing(event.edit.text, event.edit.start);
      break;
    case SDL_TEXTEDITING_EXT:
      app.input.Composing(event.editExt.text, event.editExt.start);
      SDL_free(event.editExt.text);
      break;
    default:
      break;
  }
}

void AppWindow::HandleWindow(const SDL_WindowEvent& event) {
  switch (event.event) {
    case SDL_WINDOWEVENT_SIZE_CHANGED:
    case SDL_WINDOWEVENT_EXPOSED:
    case SDL_WINDOWEVENT_FOCUS_GAINED:  // on some Wayland desktops the frame takes its place with the next picture
      Resize();
      break;
    case SDL_WINDOWEVENT_FOCUS_LOST:
      fingers.clear();
      app.input.LosePlayer();
      break;
    case SDL_WINDOWEVENT_MINIMIZED:
    case SDL_WINDOWEVENT_HIDDEN:
      SetPaused(!app.runsInBackground);
      break;
    case SDL_WINDOWEVENT_SHOWN:
    case SDL_WINDOWEVENT_RESTORED:
    case SDL_WINDOWEVENT_MAXIMIZED:
      SetPaused(false);
      break;
    default:
      break;
  }
}

void AppWindow::HandleKey(const SDL_KeyboardEvent& event) {
  const bool isBack = event.keysym.sym == SDLK_ESCAPE || event.keysym.sym == SDLK_AC_BACK;
  if (isBack && !event.repeat) app.input.BackKey();
  if (event.keysym.sym == SDLK_SPACE && !event.repeat) app.input.SpaceKey();
  if ((event.keysym.mod & (KMOD_CTRL | KMOD_GUI)) && !(event.keysym.mod & KMOD_ALT)) DropTextOfCommand();
  if (app.input.Focused()) app.input.Key(EditingKey(event.keysym));
}

void AppWindow::HandleFinger(const SDL_TouchFingerEvent& event) {
  const int pointer = NumberOf(event.fingerId);
  const Vec2 place = app.view.FromWindow(Vec2{event.x, event.y} * pixels);
  if (event.type == SDL_FINGERMOTION) return app.input.PointerMove(pointer, place);
  if (event.type == SDL_FINGERDOWN) return app.input.PointerDown(pointer, place);
  app.input.PointerUp(pointer, place);
  fingers.erase(event.fingerId);
}

/// The lowest number that no other finger has.
int AppWindow::NumberOf(SDL_FingerID finger) {
  const auto known = fingers.find(finger);
  if (known != fingers.end()) return known->second;
  const auto isTaken = [&](int number) {
    return std::any_of(fingers.begin(), fingers.end(), [=](const auto& other) { return other.second == number; });
  };
  int number = 0;
  while (isTaken(number)) ++number;
  return fingers[finger] = number;
}

Vec2 AppWindow::FromMouse(int x, int y) const {
  return app.view.FromWindow(Vec2{static_cast<float>(x), static_cast<float>(y)} * density);
}

// ---------------------------------------------------------------- writing

void AppWindow::ShowKeyboard(bool isOpen) {
  isOpen ? SDL_StartTextInput() : SDL_StopTextInput();
  PlaceText();
}

/// An input method shows its candidates beside the text.
void AppWindow::PlaceText() {
  if (app.input.textPlace == textPlace) return;
  textPlace = app.input.textPlace;
  const View& view = app.view;
  const Vec2 middle = view.Area().Middle();
  const float scale = view.PixelsPerUnit();
  const auto desktop = [this](float pixel) { return static_cast<int>(pixel / density); };
  const SDL_Rect place{desktop(middle.x + textPlace.left * scale),
                       desktop(pixels.y - middle.y - textPlace.top * scale), desktop(textPlace.Width() * scale),
                       desktop(textPlace.Height() * scale)};
  SDL_SetTextInputRect(&place);
}

}  // namespace

/// The driver's libraries take longest. The game's first steps can't go on meanwhile: they need threads, and none
/// begins while a library is being loaded.
void PrepareWindow() {
  SetHints();
  Painter::PrepareDriver();
  const std::jthread loading(Offscreen::LoadDriver);
  SDL_Init(SDL_INIT_VIDEO);
  for (const auto face : {TextStyle::Face::Serif, TextStyle::Face::Sans}) {
    for (const int weight : {400, 700}) Fonts::Get().Find(face, weight);
  }
}

bool RunInWindow(App& app, const std::string& title) {
  return Attempt("Window", [&] { AppWindow(app, title).Run(); });
}

void TellWithoutWindow(const std::string& title, const std::string& text) {
  std::fprintf(stderr, "%s\n%s\n", title.c_str(), text.c_str());
  SDL_Quit();  // what there was of a window goes
  SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_ERROR, title.c_str(), text.c_str(), nullptr);
}

}  // namespace engine
