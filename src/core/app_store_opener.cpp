#include "core/app_store_opener.h"

#include <SDL_misc.h>

#include <string_view>

#include "core/build_settings.h"
#include "engine/base/log.h"

namespace Zeph::AppStoreOpener {

void OpenStore() {
  constexpr std::string_view page = ZEPH_STORE_PAGE;
  if (page.empty()) return engine::LogWarning("This build of the game is in no store");
  if (SDL_OpenURL(page.data()) != 0) engine::LogWarning("The store's page can't be opened");
}

}  // namespace Zeph::AppStoreOpener
