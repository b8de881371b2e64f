#pragma once

namespace Zeph::UtilSystem {

/// Nothing here reads it; others may rely on it.
inline constexpr const char* AssetBundlesOutputPath = "AssetBundles";

/// What the game runs on; the number is GetPlatformIndex.
enum class Platform { Other = 0, IOS = 1, Android = 2, WebGL = 3, Windows = 4, OSX = 5 };

int GetPlatformIndex();
/// The name of the platform's folder of asset bundles; empty for Other.
const char* GetPlatformName();
const char* GetPlatformForAssetBundles(Platform platform);

/// True lets the screen go dark as the device is set; false keeps it on.
void SetSleepTime(bool flag);

}  // namespace Zeph::UtilSystem
