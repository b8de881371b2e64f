#include "engine/platform/device.h"

#include <SDL.h>
#include <SDL_syswm.h>
#include <dlfcn.h>

#include "engine/base/log.h"

namespace engine {
namespace {

/// Where the desktop has no service for it, SDL asks the X server to keep the screen on, and never takes that back.
void LetXServerSleep() {
  SDL_SysWMinfo system;
  SDL_VERSION(&system.version);
  SDL_Window* window = SDL_GL_GetCurrentWindow();
  if (!window || !SDL_GetWindowWMInfo(window, &system) || system.subsystem != SDL_SYSWM_X11) return;
  void* asked = dlopen("libXss.so.1", RTLD_NOW | RTLD_NOLOAD);  // without it SDL couldn't ask
  if (!asked) return;
  using Suspend = void (*)(Display*, int);
  if (const auto suspend = reinterpret_cast<Suspend>(dlsym(asked, "XScreenSaverSuspend")))
    suspend(system.info.x11.display, 0);
  dlclose(asked);
}

}  // namespace

void KeepScreenOn(bool isWanted) {
  if (SDL_WasInit(SDL_INIT_VIDEO) == 0 || isWanted == IsScreenKeptOn()) return;
  isWanted ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver();
  if (!isWanted) LetXServerSleep();
}

bool IsScreenKeptOn() { return SDL_WasInit(SDL_INIT_VIDEO) != 0 && !SDL_IsScreenSaverEnabled(); }

bool OpenUrl(const std::string& address) {
  const bool isWeb = address.starts_with("https://") || address.starts_with("http://");
  const bool isOpen = isWeb && SDL_WasInit(SDL_INIT_VIDEO) != 0 && SDL_OpenURL(address.c_str()) == 0;
  if (!isOpen) LogWarning("The page \"" + address + "\" can't be opened");
  return isOpen;
}

}  // namespace engine
