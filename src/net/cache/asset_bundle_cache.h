#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace Zeph {

class AssetBundle;

/// Bundles that stay loaded between their uses, by name. A full cache forgets those that were least asked for.
class AssetBundleCache {
 public:
  static constexpr size_t limit = 80;
  static constexpr size_t forgottenAtOnce = 10;

  /// None when it isn't here. Counts as a use.
  std::shared_ptr<AssetBundle> Get(std::string_view folder);
  /// Does nothing when the bundle is there already.
  void Set(const std::string& folder, std::shared_ptr<AssetBundle> assetBundle);
  void Clear() { entries.clear(); }
  size_t Size() const { return entries.size(); }

 private:
  struct UtilFileAssetCache {
    std::string folder;
    std::shared_ptr<AssetBundle> assetBundle;
    int refCount = 0;
  };
  std::vector<UtilFileAssetCache>::iterator Find(std::string_view folder);

  std::vector<UtilFileAssetCache> entries;  // oldest first
};

}  // namespace Zeph
