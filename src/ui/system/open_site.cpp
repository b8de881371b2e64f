#include "ui/system/open_site.h"

#include "engine/platform/device.h"
#include "ui/dialogs/common_dialog.h"

namespace Zeph {

void OpenSite(const std::string& address) {
  if (address.empty() || !engine::OpenUrl(address)) {
    CommonDialog::OkOnly("", "この窓口は、まだひらいていません。");
  }
}

}  // namespace Zeph
