#pragma once

namespace Zeph::AppStoreOpener {

/// Leaves for the game's page in the device's store.
void OpenStore();

}  // namespace Zeph::AppStoreOpener
