#include "net/reachability.h"

#include "core/settings/util_player_prefs.h"

namespace Zeph {

bool IsNetworkReachable() { return UtilPlayerPrefs::GetInt("network_reachable", 1) != 0; }

}  // namespace Zeph
