#include "engine/platform/device.h"

#include <SDL.h>

#include "engine/base/log.h"

namespace engine {

void KeepScreenOn(bool isWanted) {
  if (SDL_WasInit(SDL_INIT_VIDEO) == 0) return;
  isWanted ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver();
}

bool OpenUrl(const std::string& address) {
  const bool isWeb = address.starts_with("https://") || address.starts_with("http://");
  const bool isOpen = isWeb && SDL_WasInit(SDL_INIT_VIDEO) != 0 && SDL_OpenURL(address.c_str()) == 0;
  if (!isOpen) LogWarning("The page \"" + address + "\" can't be opened");
  return isOpen;
}

}  // namespace engine
