#pragma once

namespace Zeph {

/// Always true, for the game needs no network. Developers can set "network_reachable" to 0 to see how the game
/// behaves without one.
bool IsNetworkReachable();

}  // namespace Zeph
