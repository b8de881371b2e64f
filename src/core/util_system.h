#pragma once

namespace Zeph::UtilSystem {

inline constexpr const char* AssetBundlesOutputPath = "AssetBundles";

/// What the game runs on; the number is GetPlatformIndex.
enum class Platform { Other = 0, IOS = 1, Android = 2, WebGL = 3, Windows = 4, OSX = 5 };

int GetPlatformIndex();
/// As the folders of asset bundles are named; empty for Other.
const char* GetPlatformName();
const char* GetPlatformForAssetBundles(Platform platform);

/// Yes: the screen goes dark as the device is set. No: it stays on.
void SetSleepTime(bool flag);

}  // namespace Zeph::UtilSystem
