#pragma once

namespace Zeph {

/// The game needs no network, so it always answers yes; a developer who sets "network_reachable" to 0 sees what a
/// game with a server would do without one.
bool IsNetworkReachable();

}  // namespace Zeph
