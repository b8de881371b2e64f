#include "core/app_store_opener.h"

#include <string_view>

#include "core/build_settings.h"
#include "engine/base/log.h"
#include "engine/platform/device.h"

namespace Zeph::AppStoreOpener {

void OpenStore() {
  constexpr std::string_view page = ZEPH_STORE_PAGE;
  if (page.empty()) return engine::LogWarning("This build of the game is in no store");
  engine::OpenUrl(std::string(page));
}

}  // namespace Zeph::AppStoreOpener
